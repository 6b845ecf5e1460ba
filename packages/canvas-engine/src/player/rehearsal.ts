import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { followersOf } from '../texts/followers.ts';
import { pageSize } from '../maths.ts';
import { animationOf } from './catalogue.ts';
import type { Playable } from './on-screen.ts';
import { Part } from './part.ts';
import { readTiming, USUAL_EASE } from './reading.ts';
import { type Move, SLOT, usualTiming } from './schedule.ts';

/** Shows what an animation would make of an element, on the canvas that is being edited. */
export interface Rehearsal extends Playable {
  /** Puts everything back as it was. */
  end(): void;
}

/** The element's own timing, from now on, or the one that it would get. */
function moveOf(element: SceneObject, id: string, pageSeconds: number): Move {
  const kind = animationOf(id);
  const timing = readTiming(element, kind.ease) ?? usualTiming(kind.family, pageSeconds);
  const { duration = SLOT, easing = kind.ease || USUAL_EASE, splitText = false } = timing ?? {};
  return { element: element as unknown as ElementRecord, kind, startTime: 0, duration, easing, splitText };
}

const photosOf = ({ id }: SceneObject, canvas: SceneCanvas): SceneObject[] =>
  canvas.getObjects().filter(({ clipPath }) => id && (clipPath as SceneObject | undefined)?.id === id);

/**
 * Tries an animation on an element, with the photo that it frames and the texts that repeat it. The element itself moves:
 * end the rehearsal before the page is read or changed.
 */
export function rehearse(
  canvas: SceneCanvas,
  element: SceneObject,
  id: string,
  pageSeconds: number,
): Rehearsal {
  const move = moveOf(element, id, pageSeconds);
  const cast = [element, ...followersOf(element)];
  const parts = cast.map((one) => new Part(one, pageSize(canvas), move, photosOf(one, canvas)));
  return {
    seconds: Math.max(...parts.map(({ length }) => length)),
    advance(seconds) {
      for (const part of parts) part.advance(seconds);
      canvas.requestRenderAll();
    },
    end() {
      for (const part of parts) part.end();
      canvas.requestRenderAll();
    },
  };
}
