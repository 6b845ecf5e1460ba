import { gauss, inkLines } from '../blur.ts';
import { fbm } from '../noise.ts';
import { clamp01, ink, longSide, luma, type PixelBuffer, type Rgb } from '../pixels.ts';

const PAPER: Rgb = [242, 233, 216];
const INK: Rgb = [42, 27, 18];

/** Waved lines that swell in the shade, as on a banknote. */
export function engraving(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = gauss(luma(picture), width, height, Math.max(1, side / 900));
  const lines = inkLines(light, width, height, Math.max(1, side / 700), 0.012);
  const period = Math.max(4, Math.round(side / 150));
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const wave = 0.8 * Math.sin((25 * x) / side) + 1.5 * fbm((6 * x) / side, (6 * y) / side, 6);
      const phase = y / period + wave;
      const fromLine = Math.abs(phase - Math.floor(phase) - 0.5) * 2;
      const dark = 1 - light[pixel]! / 255;
      const cut = clamp01((1.05 * dark - fromLine) / 0.15 + 0.5);
      ink(data, pixel, PAPER, INK, Math.max(cut, 0.7 * lines[pixel]!));
    }
}
