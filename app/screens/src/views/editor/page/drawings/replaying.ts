import { inject, Injectable } from '@angular/core';
import { pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { canDrawItself, strokeLength } from '@vantelle/canvas-engine/player/stroke-length';
import { DEFAULT_PAGE_SECONDS } from '@vantelle/design-format';
import { OpenPage } from '../open-page.ts';
import { Drawings } from './drawings.ts';
import { clamp, roundTo } from '../../../../controls/words-and-numbers/rounding.ts';

/** How much of the page's diagonal is drawn in a second. */
export const REPLAY_PACE = { slow: 0.3, normal: 0.7, fast: 1.5 };
export type ReplaySpeed = keyof typeof REPLAY_PACE;

/** The longest replay, in seconds. More strokes are drawn faster. */
const REPLAY_ROOM = 60;
const GAP = 0.1;
const LEAD = 0.3;
/** A moment to look at the whole drawing. */
const REST = 0.8;

const secondsFor = (stroke: SceneObject, pace: number): number => {
  const scale = Math.max(Math.abs(stroke.scaleX), Math.abs(stroke.scaleY));
  return clamp((strokeLength(stroke) * scale) / pace, 0.25, 6);
};

function setEntrance(stroke: SceneObject, startTime: number, duration: number): void {
  stroke.set({
    qtvAnimationType: canDrawItself(stroke) ? 'draw-on' : 'fade',
    qtvAnimationOption: { startTime: roundTo(startTime, 2), duration, easing: 'none', splitText: false },
  });
}

/** A page that is too short for the drawing lasts until it has been seen whole. */
function makeRoom(page: OpenPage, seconds: number): void {
  const time = Math.ceil(seconds + REST);
  const now = page.store.page()?.time || DEFAULT_PAGE_SECONDS;
  if (time > now) page.store.setPageMotion({ time });
}

/** The page's drawing draws itself. */
@Injectable({ providedIn: 'root' })
export class Replaying {
  readonly #page = inject(OpenPage);
  readonly #drawings = inject(Drawings);

  /** Lets every drawing of the page draw itself, one after the other, as one step; null when there is none. */
  replayDrawing(speed: ReplaySpeed = 'normal'): { strokes: number; seconds: number } | null {
    const strokes = this.#drawings.drawingsInOrder().filter(({ visible }) => visible);
    if (!this.#page.canvas || !strokes.length) return null;
    const { width, height } = pageSize(this.#page.canvas);
    const pace = Math.hypot(width, height) * REPLAY_PACE[speed];
    const times = strokes.map((stroke) => secondsFor(stroke, pace));
    const whole = times.reduce((sum, time) => sum + time + GAP, LEAD - GAP);
    const fit = Math.min(1, REPLAY_ROOM / whole);
    let at = LEAD * fit;
    strokes.forEach((stroke, index) => {
      const duration = roundTo(times[index]! * fit, 2);
      setEntrance(stroke, at, duration);
      at += duration + GAP * fit;
    });
    const seconds = roundTo(at, 2);
    makeRoom(this.#page, seconds);
    this.#page.changeLayers();
    return { strokes: strokes.length, seconds };
  }
}
