import { longSide, meanOf, put, type Channel, type Grid, type PixelBuffer } from '../pixels.ts';

/** A smaller copy whose longer side is at most this long; each of its pixels is the mean of those that it stands for. */
export function shrunk(picture: PixelBuffer, side: number): PixelBuffer {
  const share = Math.min(1, side / longSide(picture));
  const width = Math.max(1, Math.round(picture.width * share));
  const height = Math.max(1, Math.round(picture.height * share));
  const data = new Uint8ClampedArray(4 * width * height).fill(255);
  const edges = (length: number, count: number): number[] =>
    Array.from({ length: count + 1 }, (_, at) => Math.round((at * length) / count));
  const columns = edges(picture.width, width);
  const rows = edges(picture.height, height);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++)
      put(data, pixel, ...meanOf(picture, [columns[x]!, columns[x + 1]!, rows[y]!, rows[y + 1]!]));
  return { data, width, height };
}

/** Reads a small copy's values for a pixel of the large picture; they flow into each other. */
export function readerFor(
  { width, height }: Grid,
  large: Grid,
): (values: Channel, x: number, y: number) => number {
  const across = width / large.width;
  const down = height / large.height;
  const right = width > 1 ? 1 : 0;
  const below = height > 1 ? width : 0;
  return (values, x, y) => {
    const u = Math.min(width - 1, Math.max(0, (x + 0.5) * across - 0.5));
    const v = Math.min(height - 1, Math.max(0, (y + 0.5) * down - 0.5));
    const column = Math.max(0, Math.min(width - 2, u | 0));
    const row = Math.max(0, Math.min(height - 2, v | 0));
    const at = row * width + column;
    const top = values[at]! + (values[at + right]! - values[at]!) * (u - column);
    const bottom = values[at + below]! + (values[at + below + right]! - values[at + below]!) * (u - column);
    return top + (bottom - top) * (v - row);
  };
}
