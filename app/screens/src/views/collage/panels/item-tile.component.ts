import { Component, inject, input } from '@angular/core';
import { ItemPicture } from '../../../shared/studio/items/item-picture.component.ts';
import type { StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { CollageItems } from '../state/collage-items.ts';

/** Words, a shape or a sticker: a click adds it in the middle of the page, or it is dragged to its place. */
@Component({
  selector: 'pellu-collage-item',
  imports: [ItemPicture],
  template: `
    <button
      type="button"
      draggable="true"
      [title]="item().name"
      [attr.data-item]="item().id"
      (click)="items.addPanelItem(item())"
      (dragstart)="items.dragging.set(item())"
      (dragend)="items.dragging.set(null)"
    >
      <pellu-item-picture [item]="item()" />
      <span>{{ item().name }}</span>
    </button>
  `,
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
    button {
      display: grid;
      gap: 4px;
      width: 100%;
      min-width: 0;
      color: var(--muted);
      font-size: var(--type-small);
      text-align: left;
    }
    button:hover {
      color: var(--ink);
    }
    span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class CollageItemTile {
  readonly item = input.required<StudioItem>();
  protected readonly items = inject(CollageItems);
}
