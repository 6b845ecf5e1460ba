import type { SceneObject } from '@vantelle/canvas-engine';
import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import { playOnScreen } from '@vantelle/canvas-engine/player/on-screen';
import {
  animateFrames,
  animationIdOf,
  readChoices,
  readTiming,
  type Timing,
  USUAL_EASE,
} from '@vantelle/canvas-engine/player/reading';
import type { AnimationChoices, FilmPage } from '@vantelle/canvas-engine/player/records';
import { rehearse } from '@vantelle/canvas-engine/player/rehearsal';
import { movesOf, usualTiming } from '@vantelle/canvas-engine/player/schedule';
import { canDrawItself } from '@vantelle/canvas-engine/player/stroke-length';
import { DEFAULT_PAGE_SECONDS, positive } from '@vantelle/design-format';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import type { TryOut } from '../try-outs.ts';

/** How the chosen element moves. */
interface Motion {
  /** An animation's id, "none" for an element that stays still; null where the page decides. */
  type: string | null;
  /** Its own timing. */
  timing: Timing | null;
  choices: AnimationChoices;
  /** Whether it is a line that can draw itself. */
  canDraw: boolean;
}

/** How elements move in designs that are played. */
export interface Animating {
  /** The timing that the element has, or would have without one of its own; null when it doesn't move. */
  automaticTiming(): Timing | null;
  /** Gives the element a timing of its own; null hands it back to the page. */
  setTiming(timing: Timing | null, commit?: boolean): void;
  /** Chooses an element's animation; null lets the page decide. */
  setAnimation(type: string | null): void;
  setAnimationChoices(choices: Partial<AnimationChoices>): void;
  /** Plays an animation on the chosen element, once and without a step. */
  previewAnimation(type: string): void;
  stopAnimationPreview(): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Animating {}
}

declare module '../selection-model.ts' {
  interface SelectionModel {
    motion?: Motion;
  }
}

const pageSecondsOf = ({ store }: CanvasBridge): number =>
  positive(store.page()?.time) ?? DEFAULT_PAGE_SECONDS;

/** The animation that is being tried on each board. */
const playing = new WeakMap<CanvasBridge, TryOut>();

/** A timing that only repeats what an animation does anyway; with another animation it would be wrong. */
function isUsual(element: SceneObject, seconds: number): boolean {
  const kind = ANIMATIONS.find(({ id }) => id === animationIdOf(element));
  const usual = kind && usualTiming(kind.family, seconds);
  return !!usual && JSON.stringify(usual) === JSON.stringify(readTiming(element));
}

/** The open page as it would be played, with the element's own timing left out. */
function pageWithout(bridge: CanvasBridge, element: SceneObject): FilmPage {
  const untimed = { ...(element as object), qtvAnimationOption: undefined };
  const elements = bridge.pageElements().map((one) => (one === element ? untimed : one));
  return { ...bridge.store.page()!, elements: elements as never, time: pageSecondsOf(bridge) };
}

const operations: Animating & ThisType<CanvasBridge> = {
  automaticTiming() {
    const element = this.activeObject();
    if (!element || !this.store.page()) return null;
    try {
      const moves = movesOf(animateFrames(pageWithout(this, element)), this.store.document()!);
      const frame = (element.clipPath as SceneObject | undefined)?.id;
      const move = moves.find(({ element: { id } }) => id && (id === element.id || id === frame));
      if (!move) return null;
      const { startTime, duration, easing, splitText } = move;
      return { startTime, duration, easing, splitText };
    } catch {
      // An animation from a later version: nobody here knows when it plays.
      return null;
    }
  },
  setTiming(timing, commit = true) {
    const element = this.activeObject();
    if (!element) return;
    this.stopAnimationPreview();
    element.qtvAnimationOption = timing
      ? {
          startTime: Math.max(0, timing.startTime),
          duration: Math.max(0.1, timing.duration),
          easing: timing.easing || USUAL_EASE,
          splitText: timing.splitText,
        }
      : undefined;
    this.afterStyle(element, commit);
  },
  setAnimation(type) {
    const element = this.activeObject();
    if (!element) return;
    this.stopAnimationPreview();
    if (isUsual(element, pageSecondsOf(this))) element.qtvAnimationOption = undefined;
    element.qtvAnimationType = type ?? undefined;
    this.afterStyle(element);
    this.refreshLayers();
  },
  setAnimationChoices(choices) {
    const element = this.activeObject();
    if (!element) return;
    this.stopAnimationPreview();
    element.qtvAnimationParams = { ...readChoices(element), ...choices };
    this.afterStyle(element);
  },
  previewAnimation(type) {
    this.stopAnimationPreview();
    const [canvas, element] = [this.canvas, this.activeObject()];
    if (!canvas || !element || type === 'none' || this.isEditingText() || this.eachTarget().length > 1)
      return;
    let at = 0;
    const playFrom = (start: number): (() => void) => {
      const rehearsal = rehearse(canvas, element, type, pageSecondsOf(this));
      const rest = {
        seconds: rehearsal.seconds - start,
        advance: (seconds: number) => rehearsal.advance((at = start + seconds)),
      };
      const stop = playOnScreen(rest, { ended: () => this.stopAnimationPreview() });
      return () => {
        stop();
        rehearsal.end();
      };
    };
    let end = playFrom(0);
    const tryOut: TryOut = {
      putBack: () => end(),
      keep: () => () => void (end = playFrom(at)),
    };
    playing.set(this, tryOut);
    this.tryOut(tryOut);
  },
  stopAnimationPreview() {
    const tryOut = playing.get(this);
    playing.delete(this);
    if (tryOut) this.endTryOuts(tryOut);
  },
};

export const animating: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations),
  read: (_bridge, element) => ({
    motion: {
      type: animationIdOf(element) || null,
      timing: readTiming(element),
      choices: readChoices(element),
      canDraw: canDrawItself(element),
    },
  }),
};
