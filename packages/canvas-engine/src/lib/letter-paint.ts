import { Gradient, Pattern, Point, type TFiller, type TMat2D, util } from '../scene.ts';

type AnyGradient = Gradient<'linear'> | Gradient<'radial'>;

/** What carries a paint: gradients and patterns are measured from the top left corner of its box. */
export interface Painted {
  width: number;
  height: number;
}

const { multiplyTransformMatrices: multiply, invertTransform: invert } = util;

/** From the numbers that a paint is stored in to the frame of a part of the object, which lies at `part` in it. */
function intoPart(filler: TFiller, { width, height }: Painted, part: TMat2D): TMat2D {
  const { offsetX, offsetY } = filler;
  const isPercentage = (filler as Gradient<'linear'>).gradientUnits === 'percentage';
  const box: TMat2D = isPercentage ? [width, 0, 0, height, 0, 0] : [1, 0, 0, 1, 0, 0];
  box[4] = (offsetX || 0) - width / 2;
  box[5] = (offsetY || 0) - height / 2;
  const own = (filler as Gradient<'linear'>).gradientTransform ?? (filler as Pattern).patternTransform;
  return multiply(invert(part), own ? multiply(box, own) : box);
}

/** Where a linear gradient ends that was carried over by a matrix: its bands stay square to it, whatever the matrix bends. */
function carriedEnd(from: Point, across: Point, matrix: TMat2D): Point {
  const [a, b, c, d] = invert(matrix);
  const slope = new Point(a * across.x + b * across.y, c * across.x + d * across.y);
  const length = slope.x ** 2 + slope.y ** 2;
  return length ? from.add(slope.scalarMultiply((across.x ** 2 + across.y ** 2) / length)) : from;
}

type Coords = Record<'x1' | 'y1' | 'x2' | 'y2' | 'r1' | 'r2', number>;

/** A gradient that shows on a part of an object what the object's own gradient shows there. It is measured from the part's middle. */
export function gradientOnPart(gradient: AnyGradient, object: Painted, part: TMat2D): AnyGradient {
  const { type, colorStops } = gradient;
  const into = intoPart(gradient, object, part);
  const { x1, y1, x2, y2, r1, r2 } = gradient.coords as Coords;
  const from = new Point(x1, y1).transform(into);
  const [a, b, c, d] = into;
  const scale = Math.sqrt(Math.abs(a * d - b * c));
  const to =
    type === 'radial'
      ? new Point(x2, y2).transform(into)
      : carriedEnd(from, new Point(x2 - x1, y2 - y1), into);
  const radii = type === 'radial' && { r1: r1 * scale, r2: r2 * scale };
  const placed = { x1: from.x, y1: from.y, x2: to.x, y2: to.y, ...radii };
  return new Gradient({ type, coords: placed, colorStops }) as AnyGradient;
}

/** The paint for a part of an object, ready for a context in the part's frame. */
export function livePaint(context: CanvasRenderingContext2D, filler: TFiller, object: Painted, part: TMat2D) {
  if (filler instanceof Gradient) return gradientOnPart(filler, object, part).toLive(context);
  const pattern: unknown = filler.toLive(context);
  if (!(pattern instanceof CanvasPattern)) return 'transparent';
  const [a, b, c, d, e, f] = intoPart(filler, object, part);
  pattern.setTransform({ a, b, c, d, e, f });
  return pattern;
}

/** The paint for a part of an object, for the part to carry itself; it is measured from the corner of the part's box. */
export function paintOnPart(
  paint: string | TFiller | null,
  object: Painted,
  part: TMat2D,
  box: Painted,
): typeof paint {
  if (typeof paint === 'string' || !paint) return paint;
  const offset = { offsetX: box.width / 2, offsetY: box.height / 2 };
  if (paint instanceof Gradient) return Object.assign(gradientOnPart(paint, object, part), offset);
  const { source, repeat } = paint;
  return new Pattern({ source, repeat, patternTransform: intoPart(paint, object, part), ...offset });
}
