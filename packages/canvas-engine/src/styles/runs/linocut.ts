import { gauss, inkLines } from '../blur.ts';
import { fbm, rng } from '../noise.ts';
import { longSide, luma, put, type PixelBuffer } from '../pixels.ts';

/** A print from a carved block: black with white grooves where light begins. */
export function linocut(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = gauss(luma(picture), width, height, Math.max(1, side / 700));
  const lines = inkLines(light, width, height, Math.max(1, side / 600), 0.014);
  const period = Math.max(3, Math.round(side / 140));
  const random = rng(13);
  const isGroove = (x: number, y: number): boolean =>
    (y / period + 3 * fbm((5 * x) / side, (5 * y) / side, 7)) % 1 < 0.3;
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const tone = light[pixel]! / 255;
      const isInked = (tone < 0.42 && (tone <= 0.18 || !isGroove(x, y))) || lines[pixel]! > 0.5;
      // Here and there the ink doesn't take.
      if (isInked && random() >= 0.04) put(data, pixel, 22, 20, 18);
      else put(data, pixel, 239, 231, 218);
    }
}
