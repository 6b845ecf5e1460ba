import { inkLines } from '../blur.ts';
import { ink, longSide, luma, type PixelBuffer } from '../pixels.ts';

/** Black lines on white. */
export function lineArt(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const lines = inkLines(luma(picture), width, height, Math.max(0.8, longSide(picture) / 700), 0.008);
  lines.forEach((line, pixel) => ink(data, pixel, [253, 252, 248], [0, 0, 0], line));
}
