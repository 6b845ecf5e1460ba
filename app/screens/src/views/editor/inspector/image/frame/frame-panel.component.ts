import { Component } from '@angular/core';
import { MaskPanel } from '../../shared/mask/mask-panel.component.ts';
import { FrameTiles } from './frame-tiles.component.ts';
import { LayoutPlace } from './layout-place.component.ts';

/** What a picture shows through: a frame of its own, or a text or shape of the page. */
@Component({
  selector: 'pellu-frame-panel',
  imports: [FrameTiles, LayoutPlace, MaskPanel],
  template: `
    <pellu-frame-tiles [showGroups]="false" />
    <pellu-layout-place />
    <section class="block">
      <pellu-mask />
    </section>
  `,
  styleUrl: '../../shared/panel.css',
})
export class FramePanel {}
