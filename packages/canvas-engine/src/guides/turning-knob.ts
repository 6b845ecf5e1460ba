import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { type Control, holding, type Point } from '../scene.ts';
import { ROTATION_DISTANCE, ROTATION_HANDLE } from './selection-look.ts';

/** Where a knob stands on the line through the middle of its object: from an edge, half the height away, so many pixels down. */
interface Place {
  y: number;
  offsetY: number;
}

const OVER: Place = { y: -0.5, offsetY: -ROTATION_DISTANCE };
const UNDER: Place = { y: 0.5, offsetY: ROTATION_DISTANCE };

/** How many pixels at the upper edge of a canvas lie under something else; null where every place can be scrolled to. */
const covered = new WeakMap<object, () => number | null>();
/** The places of knobs that are being turned, by what the canvas knows of that. */
const held = new WeakMap<object, Place>();

/** Keeps the knobs that turn objects out from under what lies over the upper edge of a canvas. */
export function keepKnobsInSight(canvas: SceneCanvas, coveredAbove: () => number | null): void {
  covered.set(canvas, coveredAbove);
  canvas.on('object:modified', ({ target, transform }) => {
    if (transform && held.delete(transform)) target.setCoords();
  });
}

/** The first place in sight: over the object, under it, or within it, as high as can be. */
function freePlace(canvas: SceneCanvas, above: number, height: number, at: (place: Place) => Point): Place {
  const half = ROTATION_HANDLE / 2;
  const isInSight = (place: Place): boolean => {
    const { x, y } = at(place);
    return y >= above + half && y <= canvas.height - half && x >= half && x <= canvas.width - half;
  };
  for (const place of [OVER, UNDER]) if (isInSight(place)) return place;
  for (let down = 2 * ROTATION_DISTANCE; down < height; down += ROTATION_DISTANCE) {
    const within = { y: -0.5, offsetY: down };
    if (isInSight(within)) return within;
  }
  return OVER;
}

/** Where the knob of an object stands that is so high on the screen. `find` answers where the control lies with its values. */
export function knobPlace(control: Control, object: SceneObject, height: number, find: () => Point): Point {
  const at = (place: Place): Point => holding(control, place, find);
  const canvas = object.canvas as SceneCanvas | undefined;
  const above = canvas && covered.get(canvas)?.();
  if (typeof above !== 'number') return at(OVER);
  const transform = canvas!._currentTransform;
  const isTurned = transform?.target === object && transform.action === 'rotate';
  const place = (isTurned && held.get(transform)) || freePlace(canvas!, above, height, at);
  // Until it is let go it stays on its side.
  if (isTurned) held.set(transform, place);
  return at(place);
}
