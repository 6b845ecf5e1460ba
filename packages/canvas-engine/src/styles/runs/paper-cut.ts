import { softened } from '../blur.ts';
import { palette, percentile } from '../colours.ts';
import { rng } from '../noise.ts';
import { longSide, lumaOf, put, type PixelBuffer } from '../pixels.ts';

/** Sheets of paper on each other, the light ones on top; each casts a small shadow. */
export function paperCut(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const colours = softened(picture, Math.max(2, side / 180), 3);
  const light = lumaOf(colours);
  const limits = [0.2, 0.4, 0.6, 0.8].map((share) => percentile(light, share));
  const sheets = Uint8Array.from(light, (tone) => limits.filter((limit) => tone >= limit).length);
  const papers = palette(colours, 5).map((paper) => paper.map((value) => value + (255 - value) * 0.12));
  const offset = Math.max(2, Math.round(side / 220));
  const random = rng(3);
  const isBelow = (x: number, y: number, by: number): boolean =>
    x >= by && y >= by && sheets[(y - by) * width + x - by]! > sheets[y * width + x]!;
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const [red, green, blue] = papers[sheets[pixel]!]!;
      const shade = isBelow(x, y, offset) ? 0.74 : isBelow(x, y, 2 * offset) ? 0.88 : 1;
      const grain = (random() - 0.5) * 8;
      put(data, pixel, red! * shade + grain, green! * shade + grain, blue! * shade + grain);
    }
}
