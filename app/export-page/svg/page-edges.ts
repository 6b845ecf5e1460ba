import {
  isText,
  isTiled,
  patternFillOf,
  type SceneCanvas,
  type SceneObject,
  stylePasses,
} from '@vantelle/canvas-engine';
import { Color, Path, Rect } from '@vantelle/canvas-engine/scene';
import { everyObject, type Restore } from './own-writers.ts';

/** Page units by which an object may miss the page's edge. */
export const TOUCH = 1;

/** Whether an object is letters, or a photo in the shape of letters. */
export const isLettering = (object: SceneObject): boolean =>
  isText(object) || (!!object.clipPath && everyObject([object.clipPath as SceneObject]).some(isText));

/** How far an object reaches beyond each edge of the page; less than nothing where it ends before it. */
function reachOf(object: SceneObject, canvas: SceneCanvas) {
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  object.setCoords();
  const box = object.getBoundingRect();
  return {
    left: -box.left,
    top: -box.top,
    right: box.left + box.width - width,
    bottom: box.top + box.height - height,
  };
}

/** Whether a path goes round a box: rectangles of the shapes' panel are paths. */
function isBoxPath({ path }: Path): boolean {
  const [x1, y1, x2, y2, x3, y3, x4, y4] = path.flatMap(([, ...place]) => place as number[]);
  const isLevelFirst = y1 === y2 && x2 === x3 && y3 === y4 && x4 === x1;
  const isUprightFirst = x1 === x2 && y2 === y3 && x3 === x4 && y4 === y1;
  return path.map(([type]) => type).join('') === 'MLLLZ' && (isLevelFirst || isUprightFirst);
}

/** Whether an object is nothing but one colour between four upright sides: wider, it looks the same. */
const isPlainRect = (object: SceneObject): boolean =>
  (object instanceof Rect ? !object.rx && !object.ry : object instanceof Path && isBoxPath(object)) &&
  object.angle % 90 === 0 &&
  typeof object.fill === 'string' &&
  !(object.stroke && object.strokeWidth) &&
  !object.shadow &&
  !object.clipPath &&
  !patternFillOf(object) &&
  stylePasses(object).length === 0;

/** Whether nothing shows through an object's colours. Photos may have clear parts, but those hide nothing. */
const isSolid = ({ opacity, fill }: SceneObject): boolean =>
  opacity === 1 && (typeof fill !== 'string' || !fill || new Color(fill).getAlpha() === 1);

/**
 * What ends at the page's edge or in the bleed, as all does that was drawn out to it: print shops cut up to a millimetre
 * beside that. What is see-through would lie on itself beyond the edge.
 */
export const endingAtEdge = (canvas: SceneCanvas, bleed: number): SceneObject[] =>
  canvas._objects.filter((object) => {
    if (!object.visible || isLettering(object) || isTiled(object)) return false;
    const most = isSolid(object) ? bleed - TOUCH : TOUCH;
    return Object.values(reachOf(object, canvas)).some((reach) => reach >= -TOUCH && reach <= most);
  });

function overlap(one: SceneObject, other: SceneObject): boolean {
  const a = one.getBoundingRect();
  const b = other.getBoundingRect();
  const isBeside = a.left >= b.left + b.width || b.left >= a.left + a.width;
  return !isBeside && a.top < b.top + b.height && b.top < a.top + a.height;
}

/** Moves the sides of an upright object out by so much. */
function widen(object: SceneObject, by: ReturnType<typeof reachOf>): Restore[] {
  const { left, top, width, height } = object.getBoundingRect();
  const across = 1 + (by.left + by.right) / width;
  const down = 1 + (by.top + by.bottom) / height;
  if (!Number.isFinite(across * down) || Object.values(by).every((side) => side === 0)) return [];
  const before = { scaleX: object.scaleX, scaleY: object.scaleY, left: object.left, top: object.top };
  const isTurned = object.angle % 180 !== 0;
  object.scaleX *= isTurned ? down : across;
  object.scaleY *= isTurned ? across : down;
  object.setCoords();
  const now = object.getBoundingRect();
  object.left += left - by.left - now.left;
  object.top += top - by.top - now.top;
  object.setCoords();
  const restore = (): void => {
    Object.assign(object, before);
    object.setCoords();
  };
  return [restore];
}

/**
 * Lets what misses the page's edge by a little end there, so that no light line shows where the page is cut, and plain
 * colours go on over the bleed: drawn apart, the parts of a see-through one would show a line.
 */
export function reachEdges(canvas: SceneCanvas, bleed: number): Restore[] {
  const ending = new Set(endingAtEdge(canvas, bleed));
  // These go on below all others.
  const others: SceneObject[] = [];
  return canvas._objects.toReversed().flatMap((object) => {
    const isFree = object.visible && isPlainRect(object) && !others.some((other) => overlap(object, other));
    if (!isFree && ending.has(object)) others.push(object);
    if (object.angle % 90 !== 0 || !(isFree || ending.has(object))) return [];
    const missing = (reach: number): number => {
      if (reach < -TOUCH || reach >= bleed) return 0;
      return isFree ? bleed - reach : Math.max(0, -reach);
    };
    const { left, top, right, bottom } = reachOf(object, canvas);
    const [toLeft, toTop, toRight, toBottom] = [left, top, right, bottom].map(missing) as [
      number,
      number,
      number,
      number,
    ];
    return widen(object, { left: toLeft, top: toTop, right: toRight, bottom: toBottom });
  });
}
