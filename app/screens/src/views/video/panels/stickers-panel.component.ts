import { Component, inject } from '@angular/core';
import { STICKER_GROUPS } from '../../../shared/studio/items/stickers.table.ts';
import { VideoItems } from '../state/video-items.ts';
import { ItemGroups } from './item-groups.component.ts';

/** Words on plates, seals and small pictures for a video. */
@Component({
  selector: 'pellu-video-stickers-panel',
  imports: [ItemGroups],
  template: `<pellu-video-groups label="stickers" [groups]="groups" (pick)="items.addItem($event)" />`,
})
export class StickersPanel {
  protected readonly items = inject(VideoItems);
  protected readonly groups = STICKER_GROUPS;
}
