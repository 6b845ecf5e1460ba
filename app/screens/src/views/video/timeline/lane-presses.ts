import { inject, Injectable, signal } from '@angular/core';
import type { VideoProject } from '@vantelle/design-format/video/index';
import { followPointer } from '../../../controls/keys-and-pointer/gestures.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { RULER, TimelineView } from './timeline-view.ts';

/** Pixels that a press wanders before it draws a box. */
const TRAVEL = 4;

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

const between = (one: { x: number; y: number }, other: { x: number; y: number }): Box => ({
  x: Math.min(one.x, other.x),
  y: Math.min(one.y, other.y),
  width: Math.abs(one.x - other.x),
  height: Math.abs(one.y - other.y),
});

/**
 * On the empty parts of the tracks: a click moves the playhead, a drag draws a box round clips to choose them. A finger
 * scrolls the tracks there.
 */
@Injectable()
export class LanePresses {
  readonly #studio = inject(VideoStudio);
  readonly #play = inject(VideoPlay);
  readonly #view = inject(TimelineView);
  /** The box, on the sheet. */
  readonly box = signal<Box | null>(null);

  press(press: PointerEvent): void {
    const start = this.#view.onSheet(press);
    const kept = press.shiftKey ? this.#studio.selection() : [];
    this.#studio.work.finish();
    const move = (event: PointerEvent): void => {
      const at = this.#view.onSheet(event);
      if (press.pointerType === 'touch') return;
      if (!this.box() && Math.hypot(at.x - start.x, at.y - start.y) < TRAVEL) return;
      const box = between(start, at);
      this.box.set(box);
      const boxed = this.#clipsIn(this.#studio.project()!, box);
      this.#studio.selection.set([...new Set([...kept, ...boxed])]);
    };
    followPointer(press, move, (end) => {
      if (!this.box() && end?.type !== 'pointercancel') {
        this.#studio.select(kept);
        const way = this.#play.goThrough();
        way.to(this.#view.tickAt(press));
        way.end();
      }
      this.box.set(null);
    });
  }

  /** The clips that a box overlaps, whether they are drawn or not. */
  #clipsIn({ tracks }: VideoProject, { x, y, width, height }: Box): string[] {
    const left = x - this.#view.head();
    const { row, clip, top: air } = this.#view.rows();
    return tracks.flatMap(({ clips }, index) => {
      const top = RULER + index * row + air;
      if (top + clip <= y || top >= y + height) return [];
      const isIn = (start: number, duration: number): boolean =>
        this.#view.px(start + duration) > left && this.#view.px(start) < left + width;
      return clips.filter(({ start, duration }) => isIn(start, duration)).map(({ id }) => id);
    });
  }
}
