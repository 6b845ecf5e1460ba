/*
 * Puts a plus button on frames and mosaics that still lack photos, and a press starts an upload
 * for that item. An item gets one if it is neither hidden nor locked, has room, is large enough on
 * the screen and has nothing lying over its middle. Sizes are compared in collage pixels, while
 * the buttons are placed in percent of the page.
 */
import { Component, computed, inject } from '@angular/core';
import {
  isFrame,
  isLocked,
  isMosaic,
  isTile,
  itemBox,
  tilesOf,
  type CollageItem,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { middleOf } from '../../../shared/studio/stage/turned-box.ts';
import { nameOf } from '../layers/item-words.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { pickItem } from './pick-item.ts';
import { StageView } from './stage-view.ts';

/** A frame that is smaller than this on the screen has no room for a button. */
const LEAST = 28;

/** How many photos an item still takes. */
function roomIn(project: CollageProject, item: CollageItem): number {
  // A mosaic of four parts with one photo gives 3. The parts themselves give 0 below, so that one
  // button on the mosaic speaks for all of them.
  if (isMosaic(item)) return tilesOf(project, item.id).filter(({ image }) => !image).length;
  return isFrame(item) && !isTile(item) && !item.image ? 1 : 0;
}

/** A plus in the middle of everything that is waiting for photos. */
@Component({
  selector: 'pellu-photo-prompts',
  imports: [Icon],
  template: `
    @for (prompt of prompts(); track prompt.id) {
      <button
        type="button"
        [class.many]="prompt.many"
        [attr.data-empty-frame]="prompt.id"
        [style.left.%]="prompt.x"
        [style.top.%]="prompt.y"
        [title]="prompt.many ? 'Add photos to fill it — or drop them here' : 'Add a photo — or drop one here'"
        [attr.aria-label]="(prompt.many ? 'Add photos to ' : 'Add a photo to ') + prompt.name"
        (dblclick)="$event.stopPropagation()"
        (click)="photos.upload(prompt.id)"
      >
        <pellu-icon name="plus" />
        {{ prompt.many }}
      </button>
    }
  `,
  styleUrl: './prompts.component.css',
})
export class PhotoPrompts {
  protected readonly photos = inject(CollagePhotos);
  readonly #studio = inject(CollageStudio);
  readonly #view = inject(StageView);

  protected readonly prompts = computed(() => {
    const project = this.#studio.project();
    if (!project) return [];
    // Turns the limit into collage pixels, the unit of the boxes: at 2 collage pixels to one on
    // the screen, 28 becomes 56. Zooming in can therefore bring a button back.
    const least = LEAST * this.#view.perPx();
    return project.items.flatMap((item) => {
      const room = item.hidden || isLocked(project, item) ? 0 : roomIn(project, item);
      if (!room) return [];
      const box = itemBox(project, item);
      const middle = middleOf(box);
      // What lies over its middle would be covered.
      const isFree = Math.min(box.width, box.height) >= least && pickItem(project, middle, null) === item;
      // As pickItem was given no open mosaic, it answers with the mosaic and not with a part, so
      // comparing with the item works for both kinds.
      if (!isFree) return [];
      // A middle at 300 on a page 1200 wide gives 25 percent, which holds at any scale.
      const x = (middle.x / project.width) * 100;
      const y = (middle.y / project.height) * 100;
      // The number is for mosaics; null leaves a frame's button with just the plus.
      return { id: item.id, x, y, many: isMosaic(item) ? room : null, name: nameOf(project, item) };
    });
  });
}
