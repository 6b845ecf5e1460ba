import { inject, Injectable } from '@angular/core';
import { clamp, isFrame, itemOf } from '@vantelle/design-format/collage/index';
import { CollageStudio } from '../state/collage-studio.ts';
import { patchImage } from './stage-shaping.ts';

const STEP = 1.06;
/** More is typed, and the wheel keeps that. */
const MOST = 5;
/** Turns of the wheel with shorter pauses are one step. */
const PAUSE_MS = 350;
/** A mouse's wheel turns further than this at once, two fingers far less. */
const WHOLE_TURN = 10;

/** How many times as large something gets by a turn of the wheel. */
export const wheelFactor = ({ deltaY }: WheelEvent, step: number): number =>
  step ** clamp(-deltaY / WHOLE_TURN, -1, 1);

/** The wheel over a photo that is being moved within its frame. */
@Injectable()
export class PhotoZoom {
  readonly #studio = inject(CollageStudio);
  #end: (() => void) | null = null;

  /** Makes the photo larger or smaller in its frame; false when there is none. */
  turn(wheel: WheelEvent, id: string): boolean {
    const project = this.#studio.project();
    const frame = project ? itemOf(project, id) : undefined;
    if (!isFrame(frame) || !frame.image) return false;
    const before = frame.image.zoom;
    const zoom = clamp(before * wheelFactor(wheel, STEP), 1, Math.max(MOST, before));
    this.#end?.();
    this.#studio.work.preview((now) => patchImage(now, id, { zoom }));
    this.#settleSoon();
    return true;
  }

  /** Whatever else begins meanwhile makes the step at once. */
  #settleSoon(): void {
    const { work } = this.#studio;
    const timer = setTimeout(() => {
      this.#end?.();
      work.settle();
    }, PAUSE_MS);
    const release = work.beforeLeaving(() => this.#end?.());
    this.#end = () => {
      clearTimeout(timer);
      release();
      this.#end = null;
    };
  }
}
