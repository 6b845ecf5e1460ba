import { inject, Injectable } from '@angular/core';
import {
  frameLook,
  isFrame,
  itemBox,
  moveDivider,
  panned,
  placeItem,
  replaceItem,
  type CollageDivider,
  type CollageItem,
  type CollageProject,
  type FrameItem,
  type FramePhoto,
  type PlacedBox,
} from '@vantelle/design-format/collage/index';
import { scaleText } from '@vantelle/design-format/video/index';
import { angleTo, sizedBox, type Grip } from '../../../shared/studio/stage/grips.ts';
import { middleOf, turned } from '../../../shared/studio/stage/turned-box.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { snapLines, snapTo } from './snapping.ts';
import { StageMarks } from './stage-marks.ts';
import { SNAP_PX } from './stage-moves.ts';
import { StageView } from './stage-view.ts';

/** No side gets shorter, in pixels of the screen. */
const LEAST = 16;
const TURN_STEP = 15;
/** An item that is turned by less stands upright. */
const UPRIGHT = 3;

/** Degrees above -180 and up to 180. */
const around = (angle: number): number => -((((180 - angle) % 360) + 360) % 360) + 180;

/** The rotation of an item whose top faces the pointer, in tenths of a degree. */
export function turnedTo(angle: number, inSteps: boolean): number {
  const near = around(angle);
  if (inSteps) return around(Math.round(near / TURN_STEP) * TURN_STEP);
  return Math.abs(near) < UPRIGHT ? 0 : around(Math.round(near * 10) / 10);
}

/** Changes how a photo lies in its frame. */
export const patchImage = (project: CollageProject, id: string, patch: Partial<FramePhoto>): CollageProject =>
  replaceItem(project, id, (item) =>
    isFrame(item) && item.image ? { ...item, image: { ...item.image, ...patch } } : item,
  );

/** Puts an item into a box; the letters of a text grow with it. */
const reshaped = (project: CollageProject, { id }: CollageItem, box: PlacedBox, factor: number) =>
  replaceItem(placeItem(project, id, box), id, (item) =>
    item.kind === 'text' && factor !== 1 ? { ...item, ...scaleText(item, factor) } : item,
  );

/** Sizing and turning items, drawing the lines between frames, and moving photos within theirs. */
@Injectable()
export class StageShaping {
  readonly #studio = inject(CollageStudio);
  readonly #view = inject(StageView);
  readonly #marks = inject(StageMarks);

  size(press: PointerEvent, item: CollageItem, grip: Grip): void {
    const project = this.#studio.project()!;
    const base = itemBox(project, item);
    const scale = this.#view.perPx();
    const lines = snapLines(project, [item.id]);
    const text = item.kind === 'text' ? item : null;
    this.#marks.drag(press, {
      change: (moved, { shiftKey, altKey }) => {
        this.#marks.guides.set([]);
        const { box, factor } = sizedBox(base, {
          grip,
          travel: { x: moved.x * scale, y: moved.y * scale },
          keepsShape: shiftKey || text !== null,
          least: LEAST * scale,
          heightFor: (width) => text && (this.#studio.engine()?.textHeight({ ...text, width }) ?? null),
          snap: (edges) => {
            const snap = snapTo(edges, lines, altKey ? -1 : SNAP_PX * scale);
            this.#marks.guides.set(snap.guides);
            return snap;
          },
        });
        return (now) => reshaped(now, item, box, factor);
      },
    });
  }

  turn(press: PointerEvent, item: CollageItem): void {
    const base = itemBox(this.#studio.project()!, item);
    this.#marks.drag(press, {
      change: (_moved, event) => {
        const angle = angleTo(middleOf(base), this.#view.pointOf(event));
        const rotation = turnedTo(angle, event.shiftKey);
        return (project) => placeItem(project, item.id, { ...base, rotation });
      },
    });
  }

  divide(press: PointerEvent, divider: CollageDivider): void {
    const scale = this.#view.perPx();
    this.#marks.drag(press, {
      change: (moved) => (project) => moveDivider(project, divider, moved[divider.axis] * scale),
    });
  }

  /** The photo follows the pointer until its edge meets that of its frame. */
  pan(press: PointerEvent, frame: FrameItem): void {
    const project = this.#studio.project()!;
    const { image } = frame;
    const media = project.media.find(({ id }) => id === image?.media);
    if (!image || !media) return;
    const { photo, box } = frameLook(project, frame);
    const scale = this.#view.perPx();
    this.#marks.drag(press, {
      change: (moved) => {
        const { x, y } = turned({ x: moved.x * scale, y: moved.y * scale }, -box.rotation);
        const pan = panned(media.width, media.height, photo.w, photo.h, image, x, y);
        return (now) => patchImage(now, frame.id, pan);
      },
    });
  }
}
