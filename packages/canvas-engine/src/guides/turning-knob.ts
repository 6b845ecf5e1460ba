import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { type Control, holding, Point, util } from '../scene.ts';
import { ROTATION_DISTANCE, ROTATION_HANDLE } from './selection-look.ts';

/** Where a knob stands beside its object: from the middle, parts of its width and height away, and so many pixels further. */
interface Place {
  x: number;
  y: number;
  offsetX: number;
  offsetY: number;
}

const OVER: Place = { x: 0, y: -0.5, offsetX: 0, offsetY: -ROTATION_DISTANCE };
const UNDER: Place = { x: 0, y: 0.5, offsetX: 0, offsetY: ROTATION_DISTANCE };
const BESIDE: readonly Place[] = [
  { x: 0.5, y: 0, offsetX: ROTATION_DISTANCE, offsetY: 0 },
  { x: -0.5, y: 0, offsetX: -ROTATION_DISTANCE, offsetY: 0 },
];

/** Lower or narrower than this on the screen, an element would be hard to press beside a knob that lies on it. */
const SMALL = 3 * ROTATION_HANDLE;

/** How many pixels at the upper edge of a canvas lie under something else; null where every place can be scrolled to. */
const covered = new WeakMap<object, () => number | null>();
/** Where the knobs of chosen objects stand. */
const standing = new WeakMap<object, Place>();

/** Keeps the knobs that turn objects out from under what lies over the upper edge of a canvas, and off small neighbours. */
export function keepKnobsInSight(canvas: SceneCanvas, coveredAbove: () => number | null): void {
  covered.set(canvas, coveredAbove);
  const placeAnew = (): void => canvas.getActiveObject()?.setCoords();
  canvas.on('selection:created', placeAnew);
  canvas.on('selection:updated', placeAnew);
  canvas.on('object:modified', ({ target, transform }) => {
    if (transform && standing.delete(target)) target.setCoords();
  });
}

/** Whether a knob at a point of the screen would lie on a small element beside the chosen object. */
function neighboursOf(canvas: SceneCanvas, object: SceneObject): (knob: Point) => boolean {
  const zoom = canvas.getZoom();
  const toPage = util.invertTransform(canvas.viewportTransform);
  const chosen = new Set<unknown>([object, ...canvas.getActiveObjects()]);
  const small = canvas
    .getObjects()
    .filter((other) => other.visible && other.evented && !chosen.has(other))
    .map((other) => other.getBoundingRect())
    .filter(({ width, height }) => Math.min(width, height) * zoom < SMALL);
  const half = ROTATION_HANDLE / 2 / zoom;
  return (knob) => {
    const { x, y } = knob.transform(toPage);
    return small.some(
      ({ left, top, width, height }) =>
        x + half > left && x - half < left + width && y + half > top && y - half < top + height,
    );
  };
}

/**
 * The first place in sight: over the object, under it, or within it, as high as can be. Where a knob over or under it would
 * cover a neighbour, it stands beside it.
 */
function freePlace(
  canvas: SceneCanvas,
  object: SceneObject,
  height: number,
  at: (place: Place) => Point,
): Place {
  const above = covered.get(canvas)!();
  const half = ROTATION_HANDLE / 2;
  const isInSight = (place: Place): boolean => {
    if (above === null) return true;
    const { x, y } = at(place);
    return y >= above + half && y <= canvas.height - half && x >= half && x <= canvas.width - half;
  };
  const near = [OVER, UNDER].filter(isInSight);
  if (near.length) {
    if (canvas.getActiveObject() !== object) return near[0]!;
    const isCovering = neighboursOf(canvas, object);
    return [...near, ...BESIDE.filter(isInSight)].find((place) => !isCovering(at(place))) ?? near[0]!;
  }
  for (let down = 2 * ROTATION_DISTANCE; down < height; down += ROTATION_DISTANCE) {
    const within = { ...OVER, offsetY: down };
    if (isInSight(within)) return within;
  }
  return OVER;
}

/** Where the knob of an object stands that is so high on the screen. `find` answers where the control lies with its values. */
export function knobPlace(control: Control, object: SceneObject, height: number, find: () => Point): Point {
  const at = (place: Place): Point => holding(control, place, find);
  const canvas = object.canvas as SceneCanvas | undefined;
  if (!canvas || !covered.has(canvas)) return at(OVER);
  // Until the object is let go, its knob stays on its side.
  const held = canvas._currentTransform?.target === object && standing.get(object);
  const place = held || freePlace(canvas, object, height, at);
  standing.set(object, place);
  return at(place);
}
