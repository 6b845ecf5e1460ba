/*
 * Draws a frame round every chosen item and decides which of them can be resized or turned. The
 * list is computed from the project and the choice, so it follows both without being updated by
 * hand. Grips are worked out for a single open item, and for a tiled one they also depend on the
 * lines between frames that StagePresses holds. Each grip carries its own hint and a cursor that
 * fits the item's rotation.
 */
import { Component, computed, inject } from '@angular/core';
import { isLocked, isTile, isTiled, itemBox, type CollageItem } from '@vantelle/design-format/collage/index';
import { GRIPS, gripCursor, isCorner, type Grip } from '../../../shared/studio/stage/grips.ts';
import { ItemFrame } from '../../../shared/studio/stage/item-frame.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { canTurn, isFixed } from './pick-item.ts';
import { edgeOf, StagePresses } from './stage-presses.ts';
import { StageView } from './stage-view.ts';

/** What a grip of the item does, by its kind. */
function hintOf(item: CollageItem, grip: Grip): string {
  // Asked before the kind, because a side of a tiled item moves a line that its neighbours share.
  if (isTiled(item)) return 'Drag to resize; the frames next to it follow';
  if (item.kind !== 'text')
    return isCorner(grip) ? 'Drag to size it; Shift keeps its shape' : 'Drag to size it';
  return isCorner(grip)
    ? 'Drag to make the text larger or smaller'
    : 'Drag to make the lines longer or shorter';
}

/** The frames round everything that is chosen; a single item has grips. */
@Component({
  selector: 'pellu-chosen-frames',
  imports: [ItemFrame],
  template: `
    @for (frame of frames(); track frame.id) {
      <pellu-item-frame
        [attr.data-selected]="frame.id"
        [class.locked]="frame.locked"
        [class.fixed]="frame.fixed"
        [box]="frame.box"
        [within]="view.size()"
        [grips]="frame.grips"
        [turns]="frame.turns"
      />
    }
  `,
  styles: `
    .fixed {
      cursor: grab;
    }
    .locked {
      outline-style: dashed;
      cursor: default;
    }
  `,
})
export class ChosenFrames {
  protected readonly view = inject(StageView);
  readonly #studio = inject(CollageStudio);
  readonly #presses = inject(StagePresses);

  protected readonly frames = computed(() => {
    const project = this.#studio.project();
    const only = this.#studio.only();
    if (!project) return [];
    return this.#studio.selected().map((item) => {
      const box = itemBox(project, item);
      const locked = isLocked(project, item);
      // Open means chosen alone, not locked and not a part of a mosaic; anything else gets a bare
      // frame.
      const isOpen = item === only && !locked && !isTile(item);
      // Narrower than open: a mosaic or a frame of the grid can have grips and still not turn.
      const turns = isOpen && canTurn(item);
      return {
        id: item.id,
        box,
        locked,
        fixed: isFixed(item),
        turns,
        grips: isOpen ? this.#gripsOf(item, box.rotation) : [],
      };
    });
  });

  #gripsOf(item: CollageItem, rotation: number) {
    const isOffered = (at: Grip): boolean => {
      // A tiled item has no corner grips, and a side gets one just when edgeOf finds a line for
      // it. The lines are read inside the computed, so the grips follow them.
      if (isTiled(item)) return !isCorner(at) && edgeOf(this.#presses.lines(), item.id, at) !== undefined;
      // The upper and lower sides of a text follow its lines.
      return item.kind !== 'text' || !['n', 's'].includes(at);
    };
    // The rotation goes into the cursor, so that its arrow matches the side as it lies on the
    // screen.
    return GRIPS.filter(isOffered).map((at) => ({
      at,
      hint: hintOf(item, at),
      cursor: gripCursor(at, rotation),
    }));
  }
}
