import {
  isText,
  isTiled,
  patternFillOf,
  type SceneCanvas,
  type SceneObject,
  stylePasses,
} from '@vantelle/canvas-engine';
import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { hasLayers } from '@vantelle/canvas-engine/looks/style-layers';
import {
  Color,
  Gradient,
  Path,
  Point,
  Rect,
  type TBBox,
  type TMat2D,
  util,
} from '@vantelle/canvas-engine/scene';
import type { Size } from '@vantelle/design-format';
import { cutTo, FAR } from './cut-to.ts';
import { everyObject, type Restore, rewrite } from './own-writers.ts';
import { cutOutBox, isOutlined, paintedBox, seenBoxes } from './seen-boxes.ts';

/** Page units by which an object may miss the page's edge. */
export const TOUCH = 1;

/** Whether an object is letters, or a photo in the shape of letters. */
export const isLettering = (object: SceneObject): boolean =>
  isText(object) || (!!object.clipPath && everyObject([object.clipPath as SceneObject]).some(isText));

/** How far a box reaches beyond each edge of the page; less than nothing where it ends before it. */
function reachOf({ left, top, width, height }: TBBox, canvas: SceneCanvas) {
  const { qtv_canvas_width: across = 0, qtv_canvas_height: down = 0 } = canvas;
  return { left: -left, top: -top, right: left + width - across, bottom: top + height - down };
}

/** Whether a path goes round a box: rectangles of the shapes' panel are paths. */
function isBoxPath({ path }: Path): boolean {
  const [x1, y1, x2, y2, x3, y3, x4, y4] = path.flatMap(([, ...place]) => place as number[]);
  const isLevelFirst = y1 === y2 && x2 === x3 && y3 === y4 && x4 === x1;
  const isUprightFirst = x1 === x2 && y2 === y3 && x3 === x4 && y4 === y1;
  return path.map(([type]) => type).join('') === 'MLLLZ' && (isLevelFirst || isUprightFirst);
}

/** Whether an object is nothing but colour between four upright sides, which may go on beyond them. */
const isPlainRect = (object: SceneObject): boolean =>
  (object instanceof Rect ? !object.rx && !object.ry : object instanceof Path && isBoxPath(object)) &&
  object.angle % 90 === 0 &&
  (typeof object.fill === 'string' || object.fill instanceof Gradient) &&
  !isOutlined(object) &&
  !object.shadow &&
  !object.clipPath &&
  !patternFillOf(object) &&
  stylePasses(object).length === 0;

/** Whether nothing shows through an object's colours. Photos may have clear parts, but those hide nothing. */
function isSolid({ opacity, fill }: SceneObject): boolean {
  const stops = fill instanceof Gradient ? fill.colorStops : [{ color: fill, opacity: 1 }];
  const isClear = ({ color, opacity: seen = 1 }: { color: unknown; opacity?: number }): boolean =>
    typeof color === 'string' && !!color && seen * new Color(color).getAlpha() < 1;
  return opacity === 1 && !stops.some(isClear);
}

/**
 * What ends at the page's edge or in the bleed, as all does that was drawn out to it: print shops cut up to a millimetre
 * beside that. What is see-through would lie on itself beyond the edge.
 */
export const endingAtEdge = (canvas: SceneCanvas, bleed: number): SceneObject[] =>
  canvas._objects.filter((object) => {
    if (!object.visible || isLettering(object) || isTiled(object)) return false;
    const most = isSolid(object) ? bleed - TOUCH : TOUCH;
    return seenBoxes(object, (part) => !isLettering(part)).some((box) =>
      Object.values(reachOf(box, canvas)).some((reach) => reach >= -TOUCH && reach <= most),
    );
  });

function shareRoom(one: SceneObject, other: SceneObject): boolean {
  const { width, height } = overlap(paintedBox(one), paintedBox(other));
  return width > 0 && height > 0;
}

/** Leaves a gradient where it is on the page while its object is stretched, and lets its last colours go on. */
function keepGradient(object: SceneObject, before: TMat2D): Restore[] {
  const { fill, width, height } = object;
  if (!(fill instanceof Gradient)) return [];
  const [x, y] = [fill.offsetX - width / 2, fill.offsetY - height / 2];
  const place: TMat2D =
    fill.gradientUnits === 'percentage' ? [width, 0, 0, height, x, y] : [1, 0, 0, 1, x, y];
  const own = fill.gradientTransform;
  fill.gradientTransform = util.multiplyTransformMatrixArray([
    util.invertTransform(place),
    util.invertTransform(object.calcTransformMatrix()),
    before,
    place,
    own ?? undefined,
  ]);
  return [() => void (fill.gradientTransform = own)];
}

/** Moves the sides of an upright object, which lie at a box, out by so much. */
function widen(object: SceneObject, box: TBBox, by: ReturnType<typeof reachOf>): Restore[] {
  const across = 1 + (by.left + by.right) / box.width;
  const down = 1 + (by.top + by.bottom) / box.height;
  if (!Number.isFinite(across * down) || Object.values(by).every((side) => side === 0)) return [];
  const before = { scaleX: object.scaleX, scaleY: object.scaleY, left: object.left, top: object.top };
  const matrix = object.calcTransformMatrix();
  const isTurned = object.angle % 180 !== 0;
  object.scaleX *= isTurned ? down : across;
  object.scaleY *= isTurned ? across : down;
  const centre = new Point(
    box.left - by.left + (matrix[4] - box.left) * across,
    box.top - by.top + (matrix[5] - box.top) * down,
  );
  object.setPositionByOrigin(centre, 'center', 'center');
  object.setCoords();
  const restore = (): void => {
    Object.assign(object, before);
    object.setCoords();
  };
  return [restore, ...keepGradient(object, matrix)];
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
    const isFree = object.visible && isPlainRect(object) && !others.some((other) => shareRoom(object, other));
    if (!isFree && ending.has(object)) others.push(object);
    if (!(isFree || ending.has(object))) return [];
    const missing = (reach: number): number => {
      if (reach < -TOUCH || reach >= bleed) return 0;
      return isFree ? bleed - reach : Math.max(0, -reach);
    };
    const reachEdge = (part: SceneObject, box: TBBox): Restore[] => {
      if (part.angle % 90 !== 0) return [];
      const { left, top, right, bottom } = reachOf(box, canvas);
      const by = { left: missing(left), top: missing(top), right: missing(right), bottom: missing(bottom) };
      return widen(part, box, by);
    };
    const cutOut = object.clipPath as SceneObject | undefined;
    const isPlaced = cutOut?.absolutePositioned && !cutOut.inverted;
    return [
      ...reachEdge(object, paintedBox(object)),
      ...(isPlaced ? reachEdge(cutOut, cutOutBox(cutOut, object)) : []),
    ];
  });
}

/** Whether a colour may lie on itself within the page: blended with itself, it would change where nothing covers it. */
export function canLieTwice(edging: readonly SceneObject[], page: Size): boolean {
  const isPlain = ({ globalCompositeOperation }: SceneObject): boolean =>
    globalCompositeOperation === 'source-over';
  const coversPage = (object: SceneObject): boolean => {
    const { left, top, width, height } = object.getBoundingRect();
    const isUpright = object.angle % 90 === 0;
    const right = left + width;
    const bottom = top + height;
    const isWhole = Math.max(left, top, page.width - right, page.height - bottom) <= TOUCH;
    return isUpright && isWhole && isPlain(object) && object.opacity === 1;
  };
  return edging.every(isPlain) || edging.some(coversPage);
}

/** So far within the edge solid objects end, in page units, where what goes on over the bleed begins further in. */
const WITHIN = 0.5;

const isWearing = (object: SceneObject): boolean => !!object.shadow || hasLayers(object);

/** How far within the edge of the page its objects end, so that no line shows there; 0 where another colour would fill that. */
export function withinEdge(canvas: SceneCanvas, ending: readonly SceneObject[], bleed: number): number {
  const { _objects: objects, qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const liesOnOthers = (object: SceneObject): boolean =>
    objects.slice(0, objects.indexOf(object)).some((lower) => lower.visible && shareRoom(lower, object));
  const isFree = ending.every((object) => isSolid(object) && !(isWearing(object) && liesOnOthers(object)));
  const reachesFurther = bleed / 4 > WITHIN && canLieTwice(ending, { width, height });
  return isFree && reachesFurther ? WITHIN : 0;
}

/**
 * Cuts shadows and outlines off where their object ends at the page's edge: over the bleed they would lie on what goes on
 * there, as a dark line beside the trim.
 */
export function endLooksAtEdges(canvas: SceneCanvas, bleed: number): Restore[] {
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const ending = endingAtEdge(canvas, bleed);
  const within = withinEdge(canvas, ending, bleed);
  return ending.filter(isWearing).flatMap((object, index) => {
    const reaches = seenBoxes(object, () => true).map((box) => reachOf(box, canvas));
    const isAtEdge = (side: 'left' | 'top' | 'right' | 'bottom'): boolean =>
      Math.abs(Math.max(...reaches.map((reach) => reach[side]))) <= TOUCH;
    const left = isAtEdge('left') ? within : -FAR;
    const top = isAtEdge('top') ? within : -FAR;
    const right = isAtEdge('right') ? width - within : FAR;
    const bottom = isAtEdge('bottom') ? height - within : FAR;
    const path = `M${left} ${top}H${right}V${bottom}H${left}Z`;
    return [rewrite(object, (write) => cutTo(path, write(), `EDGE_${index}`))];
  });
}
