import type { Box } from '@vantelle/design-format/video/clip-types';

/** A picture with three bytes a pixel at half its size. Files keep colours no finer than that. */
export function halved(rgb: Uint8Array, width: number): Uint8Array {
  const row = 3 * width;
  const half = new Uint8Array(rgb.length / 4);
  for (let to = 0; to < half.length; to++) {
    const pixel = Math.floor(to / 3);
    const at = 2 * row * Math.floor(pixel / (width / 2)) + 6 * (pixel % (width / 2)) + (to % 3);
    half[to] = (rgb[at]! + rgb[at + 3]! + rgb[at + row]! + rgb[at + row + 3]!) / 4;
  }
  return half;
}

/** A part of a picture with three bytes a pixel; the box has shares of its sides. */
export function partOf(rgb: Uint8Array, width: number, { x, y, width: w, height: h }: Box): Uint8Array {
  const height = rgb.length / 3 / width;
  const [left, right] = [x, x + w].map((share) => 3 * Math.round(share * width));
  const rows = Array.from({ length: Math.round(h * height) }, (_, row) => Math.round(y * height) + row);
  return Buffer.concat(rows.map((row) => rgb.subarray(3 * row * width + left!, 3 * row * width + right!)));
}

/** Dark and bright enough to lie beside an edge, not on it. */
const DARK = 25;
const BRIGHT = 230;

/** The widths of the edges between black and white on the way from a square's centre to its bottom right corner, in pixels. */
export function edgeWidths(rgb: Uint8Array, side: number): number[] {
  const half = side / 2;
  const way = Array.from({ length: half }, (_, step) => rgb[3 * ((half + step) * side + half + step)]!);
  const isOnEdge = (at: number): boolean => way[at]! > DARK && way[at]! < BRIGHT;
  const widths: number[] = [];
  for (let at = 1; at < half; at++) {
    if (way[at - 1]! < 128 === way[at]! < 128) continue;
    let [from, to] = [at, at];
    while (from > 0 && isOnEdge(from - 1)) from--;
    while (to < half - 1 && isOnEdge(to)) to++;
    if (from > 0 && to < half - 1) widths.push(Math.round((to - from) * Math.SQRT2));
  }
  return widths;
}
