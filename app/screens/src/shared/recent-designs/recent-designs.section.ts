import { Component } from '@angular/core';
import type { LibraryRow } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { RecentDesigns } from './recent-designs.component.ts';

const COVER =
  'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" width="1920" height="1080"%3E%3Crect width="1920" height="1080" fill="%230e9594"/%3E%3Ccircle cx="960" cy="540" r="300" fill="%23f5dfbb"/%3E%3C/svg%3E';

const ROWS = [
  { id: '1', name: 'Summer market teaser', width: 1920, height: 1080, cover: COVER, createdAt: '2025-03-05' },
  { id: '2', name: 'Story with a rather long name', width: 1080, height: 1920, cover: null, createdAt: '' },
  { id: '3', name: 'Square', width: 1080, height: 1080, cover: null, createdAt: '2025-02-20' },
] as LibraryRow[];

@Component({
  selector: 'pellu-recent-designs-section',
  imports: [RecentDesigns],
  providers: [{ provide: PLATFORM_BRIDGE, useValue: { listDesigns: () => Promise.resolve(ROWS) } }],
  template: `<pellu-recent-designs kind="video" [work]="work" />`,
})
export class RecentDesignsSection {
  protected readonly work = { open: () => {} };
}
