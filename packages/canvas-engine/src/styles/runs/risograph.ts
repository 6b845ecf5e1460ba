/*
 * Splits each pixel into a wanted amount of pink and of blue, then turns both into on-or-off dots
 * by comparing them with a repeating threshold grid. The inks that land multiply the paper colour,
 * so overlaps darken. Both amounts are worked out for the whole picture first, because blue is
 * looked up at another pixel than the one being written.
 */
import { BAYER8, hex } from '../colours.ts';
import { rng } from '../noise.ts';
import { clamp01, lightness, longSide, put, type PixelBuffer } from '../pixels.ts';

const PAPER = [246, 241, 232] as const;
const PINK = hex('#ff48b0').map((value) => value / 255) as [number, number, number];
const BLUE = hex('#0078bf').map((value) => value / 255) as [number, number, number];

/** Pink and blue ink in fine dots, the blue a little out of place. */
export function risograph(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const { pinks, blues } = inksOf(picture);
  const offset = Math.max(2, Math.round(side / 300));
  const cell = Math.max(1, Math.round(side / 700));
  const random = rng(21);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const column = Math.floor(x / cell);
      const row = Math.floor(y / cell);
      const hasPink = pinks[pixel]! > BAYER8[row % 8]![column % 8]!;
      // Clamping at 0 makes the top and left edges reuse the first row and column.
      const from = Math.max(0, y - offset) * width + Math.max(0, x - offset);
      // Shifting the grid keeps the two inks from sharing one dot pattern.
      const hasBlue = blues[from]! > BAYER8[(row + 3) % 8]![(column + 5) % 8]!;
      const grain = (random() - 0.5) * 10;
      const printed = (at: 0 | 1 | 2, through: number): number =>
        PAPER[at] * (hasPink ? PINK[at] : 1) * (hasBlue ? BLUE[at] * (1 - through) + through : 1) + grain;
      // A little of the red comes through the blue.
      put(data, pixel, printed(0, 0.1), printed(1, 0), printed(2, 0));
    }
}

/** Dark areas take both inks, warm ones more pink and cool ones more blue. */
function inksOf({ data }: PixelBuffer): { pinks: Float32Array; blues: Float32Array } {
  const pinks = new Float32Array(data.length / 4);
  const blues = new Float32Array(data.length / 4);
  for (let pixel = 0; pixel < pinks.length; pixel++) {
    const red = data[4 * pixel]!;
    const green = data[4 * pixel + 1]!;
    const blue = data[4 * pixel + 2]!;
    const dark = 1 - lightness(red, green, blue) / 255;
    const warm = (red - blue) / 255;
    // With dark at 1 and no warmth, pink gets 0.79 and blue 0.85.
    pinks[pixel] = clamp01(0.75 * dark + 0.65 * Math.max(warm, 0) + 0.04);
    blues[pixel] = clamp01(0.85 * dark + 0.55 * Math.max(-warm, 0) - 0.25 * Math.max(warm, 0));
  }
  return { pinks, blues };
}
