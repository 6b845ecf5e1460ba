import { inject, Injectable } from '@angular/core';
import { isGroup, type SceneObject } from '@vantelle/canvas-engine';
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
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import type { TryOut } from '../try-outs.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { maskAmong } from '../elements/shown-through.ts';

const pageSecondsOf = ({ store }: OpenPage): number => positive(store.page()?.time) ?? DEFAULT_PAGE_SECONDS;

/** A timing that only repeats what an animation does anyway; with another animation it would be wrong. */
function isUsual(element: SceneObject, seconds: number): boolean {
  const kind = ANIMATIONS.find(({ id }) => id === animationIdOf(element));
  const usual = kind && usualTiming(kind.family, seconds);
  return !!usual && JSON.stringify(usual) === JSON.stringify(readTiming(element));
}

/** The open page as it would be played, with the element's own timing left out. */
function pageWithout(page: OpenPage, element: SceneObject): FilmPage {
  const untimed = { ...(element as object), qtvAnimationOption: undefined };
  const elements = page.pageElements().map((one) => (one === element ? untimed : one));
  return { ...page.store.page()!, elements: elements as never, time: pageSecondsOf(page) };
}

const hasAnimatedParts = (element: SceneObject): boolean =>
  isGroup(element) &&
  element.getObjects().some((part) => !['', 'none'].includes(animationIdOf(part)) || hasAnimatedParts(part));

/** How elements move in designs that are played. */
@Injectable({ providedIn: 'root' })
export class ElementMotion implements PagePart {
  readonly #page = inject(OpenPage);
  /** The animation that is being tried. */
  #playing?: TryOut;

  /** The timing that the element has, or would have without one of its own; null when it doesn't move. */
  automaticTiming(): Timing | null {
    const element = this.#page.activeObject();
    if (!element || !this.#page.store.page()) return null;
    try {
      const moves = movesOf(animateFrames(pageWithout(this.#page, element)), this.#page.store.document()!);
      const frame = maskAmong(this.#page.pageElements(), element)?.id;
      const move = moves.find(({ element: { id } }) => id && (id === element.id || id === frame));
      if (!move) return null;
      const { startTime, duration, easing, splitText } = move;
      return { startTime, duration, easing, splitText };
    } catch {
      // An animation from a later version: nobody here knows when it plays.
      return null;
    }
  }

  /** Gives the element a timing of its own; null hands it back to the page. */
  setTiming(timing: Timing | null, how?: Ending): void {
    this.#page.change(this.#page.activeObject(), how, (element) => {
      this.stopAnimationPreview();
      element.qtvAnimationOption = timing
        ? {
            startTime: Math.max(0, timing.startTime),
            duration: Math.max(0.1, timing.duration),
            easing: timing.easing || USUAL_EASE,
            splitText: timing.splitText,
          }
        : undefined;
    });
  }

  /** Chooses an element's animation; null lets the page decide. */
  setAnimation(type: string | null): void {
    const element = this.#page.activeObject();
    if (!element) return;
    this.#page.change(element, () => {
      this.stopAnimationPreview();
      if (isUsual(element, pageSecondsOf(this.#page))) element.qtvAnimationOption = undefined;
      element.qtvAnimationType = type ?? undefined;
    });
    this.#page.refreshLayers();
  }

  setAnimationChoices(choices: Partial<AnimationChoices>): void {
    this.#page.change(this.#page.activeObject(), (element) => {
      this.stopAnimationPreview();
      element.qtvAnimationParams = { ...readChoices(element), ...choices };
    });
  }

  /** Plays an animation on the chosen element, once and without a step. */
  previewAnimation(type: string): void {
    this.stopAnimationPreview();
    const canvas = this.#page.canvas;
    const element = this.#page.activeObject();
    if (
      !canvas ||
      !element ||
      type === 'none' ||
      this.#page.isEditingText() ||
      this.#page.chosen().length > 1
    )
      return;
    let at = 0;
    const playFrom = (start: number): (() => void) => {
      const rehearsal = rehearse(canvas, element, type, pageSecondsOf(this.#page));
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
    this.#playing = {
      putBack: () => end(),
      keep: () => () => void (end = playFrom(at)),
    };
    this.#page.tryOut(this.#playing);
  }

  stopAnimationPreview(): void {
    const tryOut = this.#playing;
    this.#playing = undefined;
    if (tryOut) this.#page.endTryOuts(tryOut);
  }

  read(element: SceneObject): Partial<SelectionModel> {
    const kind = ANIMATIONS.find(({ id }) => id === animationIdOf(element));
    const open = this.#page.isolation();
    return {
      motion: {
        type: animationIdOf(element) || null,
        timing: readTiming(element, kind?.ease),
        choices: readChoices(element),
        canDraw: canDrawItself(element),
        // A picture with its mask may be open inside a group, too.
        isGrouped: !!open && (open.kind === 'group' || open.path.length > 1),
        hasAnimatedParts: hasAnimatedParts(element),
      },
    };
  }
}
