import type { Channel, Grid, Rgb } from '../pixels.ts';

export type Point = readonly [x: number, y: number];
/** The places of its corners in a list of points. */
export type Triangle = readonly [number, number, number];
export type Corners = readonly [Point, Point, Point];

export const cornersOf = (points: readonly Point[], [a, b, c]: Triangle): Corners => [
  points[a]!,
  points[b]!,
  points[c]!,
];

/** A triangle with the circle through its corners. */
interface Circled {
  triangle: Triangle;
  x: number;
  y: number;
  /** The square of the radius. */
  reach: number;
}

function circled(points: readonly Point[], triangle: Triangle): Circled {
  const [[x, y], b, c] = cornersOf(points, triangle);
  const bx = b[0] - x;
  const by = b[1] - y;
  const cx = c[0] - x;
  const cy = c[1] - y;
  const twice = 2 * (bx * cy - by * cx) || 1e-9;
  const first = bx * bx + by * by;
  const second = cx * cx + cy * cy;
  const dx = (cy * first - by * second) / twice;
  const dy = (bx * second - cx * first) / twice;
  return { triangle, x: x + dx, y: y + dy, reach: dx * dx + dy * dy };
}

/** Joins points to triangles that are as even as can be: no point lies in the circle round a triangle. */
export function trianglesBetween(given: readonly Point[]): Triangle[] {
  const far = 1e5;
  const count = given.length;
  const points: Point[] = [...given, [-far, -far], [far, -far], [0, far]];
  const order = [...given.keys()].sort((one, other) => given[one]![0] - given[other]![0]);
  const done: Triangle[] = [];
  let open = [circled(points, [count, count + 1, count + 2])];
  for (const at of order) {
    const [x, y] = points[at]!;
    const rim = new Map<number, readonly [number, number]>();
    const kept: Circled[] = [];
    for (const circle of open) {
      const dx = x - circle.x;
      const dy = y - circle.y;
      // Points come from left to right: none will reach this one any more.
      if (dx > 0 && dx * dx > circle.reach) done.push(circle.triangle);
      else if (dx * dx + dy * dy >= circle.reach) kept.push(circle);
      else openUp(rim, circle.triangle, points.length);
    }
    for (const [from, to] of rim.values()) kept.push(circled(points, [from, to, at]));
    open = kept;
  }
  return [...done, ...open.map(({ triangle }) => triangle)].filter((corners) => Math.max(...corners) < count);
}

/** Adds a triangle to a hole: an edge that it shares with another one lies within, and goes from the rim. */
function openUp(rim: Map<number, readonly [number, number]>, [a, b, c]: Triangle, count: number): void {
  for (const [from, to] of [
    [a, b],
    [b, c],
    [c, a],
  ] as const) {
    const key = Math.min(from, to) * count + Math.max(from, to);
    if (!rim.delete(key)) rim.set(key, [from, to]);
  }
}

/** 0 for an even triangle, more the thinner it is. */
export function thinness([a, b, c]: Corners): number {
  const square = (one: Point, other: Point): number => (one[0] - other[0]) ** 2 + (one[1] - other[1]) ** 2;
  const area = Math.abs((b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]));
  return Math.min(100, (square(a, b) + square(b, c) + square(c, a)) / (Math.sqrt(3) * area + 1e-6)) - 1;
}

/** Shows the pixels in a triangle, row by row: from the first to before the last. Neighbours share none and leave none out. */
export function eachRow(
  [a, b, c]: Corners,
  { width, height }: Grid,
  show: (start: number, end: number) => void,
): void {
  const top = Math.max(0, Math.ceil(Math.min(a[1], b[1], c[1]) - 0.5));
  const bottom = Math.min(height - 1, Math.floor(Math.max(a[1], b[1], c[1]) - 0.5));
  for (let y = top; y <= bottom; y++) {
    const crossings = [crossing(a, b, y + 0.5), crossing(b, c, y + 0.5), crossing(c, a, y + 0.5)];
    let [left, right] = [Infinity, -Infinity];
    for (const x of crossings) {
      if (x < left) left = x;
      if (x > right) right = x;
    }
    const start = Math.max(0, Math.ceil(left - 0.5));
    const end = Math.min(width, Math.ceil(right - 0.5));
    if (start < end) show(y * width + start, y * width + end);
  }
}

/** Where an edge crosses a row; not a number when it doesn't. */
function crossing(one: Point, other: Point, y: number): number {
  const [from, to] = one[1] <= other[1] ? [one, other] : [other, one];
  if (from[1] > y || to[1] <= y) return NaN;
  return from[0] + ((y - from[1]) / (to[1] - from[1])) * (to[0] - from[0]);
}

/** The mean colour in a triangle, and how far its pixels are from it altogether. */
export function colourIn(
  corners: Corners,
  colours: readonly Channel[],
  size: Grid,
): { mean: Rgb; spread: number } {
  const [reds, greens, blues] = colours as [Channel, Channel, Channel];
  let [count, red, green, blue, squares] = [0, 0, 0, 0, 0];
  eachRow(corners, size, (start, end) => {
    count += end - start;
    for (let pixel = start; pixel < end; pixel++) {
      const r = reds[pixel]!;
      const g = greens[pixel]!;
      const b = blues[pixel]!;
      red += r;
      green += g;
      blue += b;
      squares += r * r + g * g + b * b;
    }
  });
  if (!count) return { mean: colourAt(corners, colours, size), spread: 0 };
  const spread = squares - (red * red + green * green + blue * blue) / count;
  return { mean: [red / count, green / count, blue / count], spread };
}

/** The colour in the middle of a triangle that is smaller than a pixel. */
function colourAt([a, b, c]: Corners, colours: readonly Channel[], { width, height }: Grid): Rgb {
  const x = Math.min(width - 1, Math.max(0, Math.floor((a[0] + b[0] + c[0]) / 3)));
  const y = Math.min(height - 1, Math.max(0, Math.floor((a[1] + b[1] + c[1]) / 3)));
  return colours.map((channel) => channel[y * width + x]!) as [number, number, number];
}
