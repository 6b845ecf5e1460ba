import { Component, inject } from '@angular/core';
import { STUDIO_SHAPES } from '../../../shared/studio/items/shapes.table.ts';
import { VideoItems } from '../state/video-items.ts';
import { ItemGroups } from './item-groups.component.ts';

/** Shapes, lines and frames for a video. */
@Component({
  selector: 'pellu-video-shapes-panel',
  imports: [ItemGroups],
  template: `
    <pellu-video-groups label="shapes" [accordion]="false" [groups]="groups" (pick)="items.addItem($event)" />
  `,
})
export class ShapesPanel {
  protected readonly items = inject(VideoItems);
  protected readonly groups = STUDIO_SHAPES;
}
