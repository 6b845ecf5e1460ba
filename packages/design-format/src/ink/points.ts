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
  const first = points[0]!;
  const last = points.at(-1)!;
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
 * A long line without the points without which it runs at most this far from where it did. It looks at each point once,
 * while the line is drawn: seen from the last one kept, all others since lie between two directions that are near
 * enough to each.
 */
export class ThinnedLine<Point extends Place> {
  readonly #tolerance: number;
  readonly #kept: Point[] = [];
  #last: Point | undefined;
  /** How far the points since the last one kept have come, and between which directions all of them lie. */
  #farthest = 0;
  #leftX = 0;
  #leftY = 0;
  #rightX = 0;
  #rightY = 0;

  constructor(tolerance: number) {
    this.#tolerance = tolerance;
  }

  add(point: Point): void {
    const last = this.#last;
    this.#last = point;
    if (!last) return void this.#kept.push(point);
    if (this.#farthest && !this.#isOnWay(point)) {
      this.#kept.push(last);
      this.#farthest = 0;
    }
    this.#narrow(point);
  }

  #isOnWay(point: Point): boolean {
    const from = this.#kept.at(-1)!;
    const x = point.x - from.x;
    const y = point.y - from.y;
    const isBetween = this.#leftX * y >= this.#leftY * x && this.#rightX * y <= this.#rightY * x;
    return isBetween && length(x, y) >= this.#farthest;
  }

  /** Lets only those directions stay that pass the point at the tolerance at most. */
  #narrow(point: Point): void {
    const from = this.#kept.at(-1)!;
    const x = point.x - from.x;
    const y = point.y - from.y;
    const way = length(x, y);
    if (way <= this.#tolerance) return;
    const sin = this.#tolerance / way;
    const cos = Math.sqrt(1 - sin * sin);
    const toLeftX = x * cos + y * sin;
    const toLeftY = y * cos - x * sin;
    const toRightX = x * cos - y * sin;
    const toRightY = y * cos + x * sin;
    if (!this.#farthest || this.#leftX * toLeftY > this.#leftY * toLeftX)
      [this.#leftX, this.#leftY] = [toLeftX, toLeftY];
    if (!this.#farthest || this.#rightX * toRightY < this.#rightY * toRightX)
      [this.#rightX, this.#rightY] = [toRightX, toRightY];
    this.#farthest = way;
  }

  /** What is left of the line so far, up to its last point. */
  points(): Point[] {
    return this.#last === this.#kept.at(-1) ? [...this.#kept] : [...this.#kept, this.#last!];
  }
}

/** The same for a line that is there already. */
export function thinned<Point extends Place>(points: readonly Point[], tolerance: number): Point[] {
  const line = new ThinnedLine<Point>(tolerance);
  for (const point of points) line.add(point);
  return line.points();
}
