import { gauss, inkLines } from '../blur.ts';
import { noise2 } from '../noise.ts';
import { ink, longSide, luma, type PixelBuffer, type Rgb } from '../pixels.ts';

const PAPER: Rgb = [253, 252, 247];
const INK: Rgb = [31, 42, 68];

/** Never negative. */
const rest = (value: number, by: number): number => value - by * Math.floor(value / by);

/** Hatched by hand: the darker, the more layers of lines. */
export function scribble(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = gauss(luma(picture), width, height, Math.max(1, side / 800));
  const lines = inkLines(light, width, height, Math.max(1, side / 600), 0.012);
  const gap = Math.max(4, Math.round(side / 110));
  const pen = Math.max(1, 0.2 * gap);
  const wobble = (x: number, y: number, seed: number): number =>
    gap * noise2((12 * x) / side, (12 * y) / side, seed);
  const isHatched = (x: number, y: number, dark: number): boolean =>
    (dark > 0.25 && rest(x + y + 0.6 * wobble(x, y, 1), gap) < pen) ||
    (dark > 0.5 && rest(x - y + 0.6 * wobble(x, y, 2), gap) < pen) ||
    (dark > 0.75 && rest(y + 0.5 * wobble(x, y, 3), 0.7 * gap) < pen);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++)
      ink(data, pixel, PAPER, INK, isHatched(x, y, 1 - light[pixel]! / 255) ? 1 : lines[pixel]!);
}
