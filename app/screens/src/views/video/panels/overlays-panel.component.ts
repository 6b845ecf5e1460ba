import { Component, inject } from '@angular/core';
import { OVERLAY_GROUPS } from '../../../shared/studio/items/overlays.table.ts';
import { VideoItems } from '../state/video-items.ts';
import { ItemGroups } from './item-groups.component.ts';

/** What floats, falls or shines over a video. */
@Component({
  selector: 'pellu-video-overlays-panel',
  imports: [ItemGroups],
  template: `<pellu-video-groups label="overlays" [groups]="groups" (pick)="items.addItem($event)" />`,
})
export class OverlaysPanel {
  protected readonly items = inject(VideoItems);
  protected readonly groups = OVERLAY_GROUPS;
}
