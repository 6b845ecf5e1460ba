export interface Place {
  x: number;
  y: number;
}

/** A point of a drawn line, in page pixels; `p` is how hard the pen was pressed, from 0 to 1. */
export interface StrokePoint extends Place {
  p?: number;
}

/** Devices that know no pressure press half. */
const USUAL_PRESSURE = 0.5;

export const pressureOf = ({ p }: StrokePoint): number => (Number.isFinite(p) ? p! : USUAL_PRESSURE);

/** Long strokes ask this a million times: the general function for lengths takes several times as long. */
const length = (x: number, y: number): number => Math.sqrt(x * x + y * y);

export const dist = (a: Place, b: Place): number => length(b.x - a.x, b.y - a.y);

export const between = (a: Place, b: Place, share: number): Place => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
});

export const midway = (a: Place, b: Place): Place => between(a, b, 0.5);

/** The length of the line through the points. */
export const lengthOf = (points: readonly Place[]): number =>
  points.reduce((sum, point, index) => (index ? sum + dist(points[index - 1]!, point) : 0), 0);

/** How far a point lies off the straight line through two others, or off the one place where both lie. */
export function offLine(point: Place, a: Place, b: Place): number {
  const length = dist(a, b);
  if (!length) return dist(point, a);
  return Math.abs((b.x - a.x) * (a.y - point.y) - (a.x - point.x) * (b.y - a.y)) / length;
}

/** Spaces the points of a line evenly while it grows. */
export class EvenPoints {
  readonly points: StrokePoint[] = [];
  readonly #step: number;
  #last: StrokePoint | null = null;
  /** The way since the last even point. */
  #way = 0;

  constructor(step: number) {
    this.#step = step;
  }

  add(point: StrokePoint): void {
    const from = this.#last;
    this.#last = point;
    if (!from) return void this.points.push(point);
    const length = dist(from, point);
    let at = this.#step - this.#way;
    for (; at <= length; at += this.#step)
      this.points.push({ ...point, ...between(from, point, at / length) });
    this.#way = length - (at - this.#step);
  }

  /** The line's end, unless an even point lies there anyway. */
  end(): StrokePoint[] {
    const even = this.points.at(-1);
    return even && this.#last && dist(even, this.#last) > 0.3 * this.#step ? [this.#last] : [];
  }
}

/** Points along the line through the given ones, each a step after the other, and its end. */
export function resample(points: readonly StrokePoint[], step: number): StrokePoint[] {
  if (points.length < 2) return [...points];
  const even = new EvenPoints(step);
  for (const point of points) even.add(point);
  return [...even.points, ...even.end()];
}

/** Leaves out the points that lie within the tolerance of the line through the others. */
export function simplify<Point extends Place>(points: readonly Point[], tolerance: number): Point[] {
  if (points.length < 3) return [...points];
  const [first, last] = [points[0]!, points.at(-1)!];
  let [farthest, off] = [0, -1];
  points.slice(1, -1).forEach((point, index) => {
    const distance = offLine(point, first, last);
    if (distance > off) [farthest, off] = [index + 1, distance];
  });
  if (off <= tolerance) return [first, last];
  return [
    ...simplify(points.slice(0, farthest + 1), tolerance).slice(0, -1),
    ...simplify(points.slice(farthest), tolerance),
  ];
}

/**
 * The direction across the line at one of its points, a unit long. Points that lie on top of each other have the
 * direction of the line round them.
 */
export function normalAt(points: readonly Place[], index: number): Place {
  for (let reach = 1; ; reach++) {
    const from = points[Math.max(0, index - reach)]!;
    const to = points[Math.min(points.length - 1, index + reach)]!;
    const way = dist(from, to);
    if (way) return { x: (from.y - to.y) / way, y: (to.x - from.x) / way };
    if (from === points[0] && to === points.at(-1)) return { x: 0, y: 1 };
  }
}

/**
 * Leaves out the points of a long line without which it runs at most this far from where it did. It looks at each point
 * once: seen from the last one kept, all others since lie between two directions that are near enough to each.
 */
export function thinned<Point extends Place>(points: readonly Point[], tolerance: number): Point[] {
  const kept = points.slice(0, 1);
  let from = points[0]!;
  let farthest = 0;
  let leftX = 0;
  let leftY = 0;
  let rightX = 0;
  let rightY = 0;
  for (let index = 1; index < points.length; index++) {
    const point = points[index]!;
    let x = point.x - from.x;
    let y = point.y - from.y;
    let way = length(x, y);
    if (farthest && (way < farthest || leftX * y < leftY * x || rightX * y > rightY * x)) {
      from = points[index - 1]!;
      kept.push(from);
      farthest = 0;
      x = point.x - from.x;
      y = point.y - from.y;
      way = length(x, y);
    }
    if (way <= tolerance) continue;
    // Both directions that pass the point at the tolerance.
    const sin = tolerance / way;
    const cos = Math.sqrt(1 - sin * sin);
    const toLeftX = x * cos + y * sin;
    const toLeftY = y * cos - x * sin;
    const toRightX = x * cos - y * sin;
    const toRightY = y * cos + x * sin;
    if (!farthest || leftX * toLeftY > leftY * toLeftX) {
      leftX = toLeftX;
      leftY = toLeftY;
    }
    if (!farthest || rightX * toRightY < rightY * toRightX) {
      rightX = toRightX;
      rightY = toRightY;
    }
    farthest = way;
  }
  if (points.length > 1) kept.push(points.at(-1)!);
  return kept;
}
