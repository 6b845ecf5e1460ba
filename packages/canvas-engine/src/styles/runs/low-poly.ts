import { softened } from '../blur.ts';
import { rng } from '../noise.ts';
import { longSide, put, type PixelBuffer } from '../pixels.ts';

type Corner = readonly [x: number, y: number];
type Triangle = readonly [Corner, Corner, Corner];

/** Cells along the longer side. */
const CELLS = 34;

/** Folded from triangles, each in one colour. */
export function lowPoly(picture: PixelBuffer): void {
  const side = longSide(picture);
  const colours = softened(picture, Math.max(1, side / 120), 1);
  const random = rng(7);
  for (const triangle of trianglesOf(picture, side, random)) {
    const shade = 1 + (random() - 0.5) * 0.08;
    const [red, green, blue] = colours.map((channel) => meanIn(triangle, channel, picture) * shade);
    fill(picture, triangle, [red!, green!, blue!]);
  }
}

/** A grid with its inner points pushed about, each cell cut in two along one or the other diagonal. */
function trianglesOf({ width, height }: PixelBuffer, side: number, random: () => number): Triangle[] {
  const columns = Math.max(4, Math.round((CELLS * width) / side));
  const rows = Math.max(4, Math.round((CELLS * height) / side));
  const [across, down] = [width / columns, height / rows];
  const push = (at: number, last: number): number => (at > 0 && at < last ? (random() - 0.5) * 0.76 : 0);
  const within = (value: number, most: number): number => Math.min(most, Math.max(0, value));
  const points: Corner[] = [];
  for (let row = 0; row <= rows; row++)
    for (let column = 0; column <= columns; column++) {
      const x = (column + push(column, columns)) * across;
      const y = (row + push(row, rows)) * down;
      points.push([within(x, width), within(y, height)]);
    }
  return Array.from({ length: rows * columns }, (_, cell): Triangle[] => {
    const [row, column] = [Math.floor(cell / columns), cell % columns];
    const first = row * (columns + 1) + column;
    const [a, b] = [points[first]!, points[first + 1]!];
    const [c, d] = [points[first + columns + 1]!, points[first + columns + 2]!];
    const isOdd = (row + column) % 2 === 1;
    return isOdd ? [[a, b, d], [a, d, c]] : [[a, b, c], [b, d, c]]; // prettier-ignore
  }).flat();
}

/** The mean of four samples: the triangle's middle, and two thirds of the way from each corner to it. */
function meanIn(triangle: Triangle, channel: Float32Array, { width, height }: PixelBuffer): number {
  const middle = [0, 1].map((at) => (triangle[0][at]! + triangle[1][at]! + triangle[2][at]!) / 3);
  const sample = (x: number, y: number): number =>
    channel[Math.min(height - 1, Math.round(y)) * width + Math.min(width - 1, Math.round(x))]!;
  const [x, y] = middle as [number, number];
  const others = triangle.map((corner) => sample((corner[0] + 2 * x) / 3, (corner[1] + 2 * y) / 3));
  return (sample(x, y) + others[0]! + others[1]! + others[2]!) / 4;
}

const cross = (a: Corner, b: Corner, from: Corner): number =>
  (a[0] - from[0]) * (b[1] - from[1]) - (a[1] - from[1]) * (b[0] - from[0]);

function fill(
  { data, width, height }: PixelBuffer,
  [a, b, c]: Triangle,
  [red, green, blue]: readonly [number, number, number],
): void {
  const area = cross(b, c, a);
  if (area === 0) return;
  const xs = [a[0], b[0], c[0]];
  const ys = [a[1], b[1], c[1]];
  const [left, right] = [Math.floor(Math.min(...xs)), Math.min(width - 1, Math.ceil(Math.max(...xs)))];
  const [top, bottom] = [Math.floor(Math.min(...ys)), Math.min(height - 1, Math.ceil(Math.max(...ys)))];
  for (let y = top; y <= bottom; y++)
    for (let x = left; x <= right; x++) {
      const at: Corner = [x + 0.5, y + 0.5];
      const first = cross(b, c, at) / area;
      const second = cross(c, a, at) / area;
      // Neighbours overlap by a hair, so that nothing shows between them.
      if (Math.min(first, second, 1 - first - second) >= -0.01) put(data, y * width + x, red, green, blue);
    }
}
