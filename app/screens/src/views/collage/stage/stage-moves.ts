import { inject, Injectable } from '@angular/core';
import {
  frameLook,
  isFrame,
  isLocked,
  itemBox,
  itemOf,
  moveItems,
  swapImages,
  type CollageItem,
  type CollageProject,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import { roundAll } from '../../../shared/studio/stage/turned-box.ts';
import type { CollageChange } from '../state/collage-studio.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { Point } from '../state/collage-types.ts';
import { isFixed, pickItem } from './pick-item.ts';
import { linesOf, snapLines, snapTo } from './snapping.ts';
import { StageMarks } from './stage-marks.ts';
import { StageView } from './stage-view.ts';

/** Pixels of the screen from which edges snap to lines. */
export const SNAP_PX = 6;
/** Photos are swapped in the middle of a frame only, up to this share of its sides from its centre. */
const MIDDLE = 0.35;

function isInMiddle(project: CollageProject, frame: FrameItem, { x, y }: Point): boolean {
  const { box } = frameLook(project, frame);
  const across = x - box.x - box.width / 2;
  const down = y - box.y - box.height / 2;
  return Math.abs(across) < MIDDLE * box.width && Math.abs(down) < MIDDLE * box.height;
}

/** The frame whose photo would change places with that of a frame held over it. */
function partnerOf(project: CollageProject, held: FrameItem, point: Point): FrameItem | null {
  const found = pickItem(project, point, null, { skip: [held.id], frames: true });
  if (!isFrame(found ?? undefined) || isLocked(project, found!)) return null;
  const frame = found as FrameItem;
  return (held.image || frame.image) && isInMiddle(project, frame, point) ? frame : null;
}

interface Moving {
  alone?: boolean;
  click(): void;
}

/** Moves what is chosen, and swaps the photos of frames that are held over one another. */
@Injectable()
export class StageMoves {
  readonly #studio = inject(CollageStudio);
  readonly #view = inject(StageView);
  readonly #marks = inject(StageMarks);

  /** Follows a press on an item: it moves with all that is chosen, or `alone`. Letting it go in its place is a click. */
  move(press: PointerEvent, held: CollageItem, { alone = false, click }: Moving): void {
    const project = this.#studio.project()!;
    const moving = (alone ? [held] : this.#studio.selected()).filter(
      (item) => !isLocked(project, item) && !isFixed(item),
    );
    const isAlone = moving.length === 1 && moving[0]!.id === held.id;
    const swaps = isFrame(held) && !isLocked(project, held) && (isFixed(held) || isAlone);
    const stays = isFixed(held) && swaps;
    const move = this.#mover(project, stays ? [] : moving);
    this.#marks.drag(press, {
      change: (moved, event) => (swaps && this.#swapping(held, event)) || move(moved, event),
      click,
    });
  }

  #mover(project: CollageProject, items: readonly CollageItem[]) {
    const ids = items.map(({ id }) => id);
    const round = roundAll(items.map((item) => itemBox(project, item)));
    const lines = snapLines(project, ids);
    const scale = this.#view.perPx();
    return (moved: Point, { altKey }: PointerEvent): CollageChange => {
      this.#marks.target.set(null);
      if (!items.length) return (now) => now;
      const dx = moved.x * scale;
      const dy = moved.y * scale;
      const edges = linesOf({ ...round, x: round.x + dx, y: round.y + dy });
      const snap = snapTo(edges, lines, altKey ? -1 : SNAP_PX * scale);
      this.#marks.guides.set(snap.guides);
      return (now) => moveItems(now, ids, dx + snap.x, dy + snap.y);
    };
  }

  /** Shows both frames with each other's photo while one is held over the middle of the other. */
  #swapping(held: FrameItem, event: PointerEvent): CollageChange | null {
    const project = this.#studio.work.present()!;
    const frame = itemOf(project, held.id);
    const partner = isFrame(frame) ? partnerOf(project, frame, this.#view.pointOf(event)) : null;
    if (!partner) return null;
    this.#marks.guides.set([]);
    this.#marks.target.set({ box: itemBox(project, partner), label: 'Swap photos' });
    return (now) => swapImages(now, held.id, partner.id);
  }
}
