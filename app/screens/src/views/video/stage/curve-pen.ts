import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { curveData, type Anchor } from '@vantelle/design-format/ink/path-text';
import { dist, type Place } from '@vantelle/design-format/ink/points';
import { followPointer } from '../../../controls/keys-and-pointer/gestures.ts';
import { VideoInk } from '../state/video-ink.ts';
import { StageView } from './stage-view.ts';

/** A press this near the first point closes the curve, in pixels of the screen. */
const CLOSING = 10;
/** The two clicks of a double click make one point. */
const TWICE = 3;

export interface Curve {
  anchors: readonly Anchor[];
  closed: boolean;
}

/** A curve that is placed point by point: a click sets one, a drag right after it bends the line there. */
@Injectable()
export class CurvePen {
  readonly #view = inject(StageView);
  readonly #ink = inject(VideoInk);
  readonly anchors = signal<readonly Anchor[]>([]);
  readonly #hover = signal<Place | null>(null);
  readonly #isBending = signal(false);
  /** The curve so far, on to the pointer. */
  readonly line = computed(() =>
    curveData(this.anchors(), false, (!this.#isBending() && this.#hover()) || undefined),
  );
  /** Takes the finished curve. */
  keep: (curve: Curve) => void = () => {};

  constructor() {
    effect((onCleanup) => {
      const act = (key: 'finish' | 'back' | 'cancel'): boolean => this.#key(key);
      this.#ink.curveKey = act;
      onCleanup(() => {
        if (this.#ink.curveKey === act) this.#ink.curveKey = () => false;
        this.#ink.curvePoints.set(0);
      });
    });
    effect(() => this.#ink.curvePoints.set(this.anchors().length));
  }

  press(press: PointerEvent): void {
    const at = this.#view.pointOf(press);
    const [first, second] = this.anchors();
    if (second && dist(first!, at) <= CLOSING * this.#view.scale()) return this.finish({ closed: true });
    this.anchors.update((anchors) => [...anchors, { ...at, ox: 0, oy: 0 }]);
    this.#isBending.set(true);
    const bend = (event: PointerEvent): void => {
      const to = this.#view.pointOf(event);
      const isClick = dist(at, to) < TWICE * this.#view.scale();
      const handle = isClick ? { ox: 0, oy: 0 } : { ox: to.x - at.x, oy: to.y - at.y };
      this.anchors.update((anchors) => [...anchors.slice(0, -1), { ...at, ...handle }]);
    };
    followPointer(press, bend, () => this.#isBending.set(false));
  }

  /** The loose end follows the pointer; null when that has left the picture. */
  hover(event: PointerEvent | null): void {
    this.#hover.set(event && this.#view.pointOf(event));
  }

  finish({ closed = false } = {}): void {
    const near = TWICE * this.#view.scale();
    const anchors = this.anchors().filter(
      (anchor, index, all) => !index || dist(all[index - 1]!, anchor) > near,
    );
    this.anchors.set([]);
    if (anchors.length > 1) this.keep({ anchors, closed });
  }

  #key(key: 'finish' | 'back' | 'cancel'): boolean {
    if (!this.anchors().length) return false;
    if (key === 'finish') this.finish();
    else this.anchors.update((anchors) => (key === 'back' ? anchors.slice(0, -1) : []));
    return true;
  }
}
