/*
 * Averages the picture over square blocks, strengthens those averages and builds the palette from
 * them. A second pass over the pixels then paints each one with the palette colour nearest to its
 * block's average.
 */
import { nearest, palette, saturate } from '../colours.ts';
import { longSide, put, type PixelBuffer } from '../pixels.ts';

const BLOCKS = 64;
const COLOURS = 16;

/** Large squares in sixteen colours. */
export function pixelArt(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  // A longer side of 1000 gives round(15.6) = 16 pixels; small pictures still get blocks of 2.
  const cell = Math.max(2, Math.round(longSide(picture) / BLOCKS));
  const across = Math.ceil(width / cell);
  const blockOf = (pixel: number): number =>
    Math.floor(Math.floor(pixel / width) / cell) * across + Math.floor((pixel % width) / cell);
  const means = [0, 1, 2].map(() => new Float32Array(across * Math.ceil(height / cell)));
  // Rounding up the block grid leaves no block without pixels, so dividing by the count is never
  // by zero.
  const counts = new Float32Array(means[0]!.length);
  for (let pixel = 0; pixel < width * height; pixel++) {
    const block = blockOf(pixel);
    counts[block]!++;
    for (let at = 0; at < 3; at++) means[at]![block]! += data[4 * pixel + at]!;
  }
  counts.forEach((count, block) => {
    const mean = means.map((sums) => sums[block]! / count) as [number, number, number];
    saturate(...mean, 1.15).forEach((value, at) => (means[at]![block] = value));
  });
  const colours = palette(means, COLOURS);
  const blocks = [...counts].map((_, block) =>
    nearest(colours, means[0]![block]!, means[1]![block]!, means[2]![block]!),
  );
  for (let pixel = 0; pixel < width * height; pixel++) put(data, pixel, ...blocks[blockOf(pixel)]!);
}
