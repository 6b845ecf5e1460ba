/*
 * Divides lightness by a blurred negative, so even areas turn nearly white and only details darker
 * than their surroundings stay.
 */
import { gauss } from '../blur.ts';
import { rng } from '../noise.ts';
import { longSide, luma, put, type PixelBuffer } from '../pixels.ts';

/** Soft pencil on rough paper. */
export function sketch(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const light = luma(picture);
  const negative = light.map((value) => 255 - value);
  const blurred = gauss(negative, width, height, Math.max(2, longSide(picture) / 120));
  const random = rng(8);
  for (let pixel = 0; pixel < light.length; pixel++) {
    // Using 256 keeps the divisor above zero. An even 100 gives 100 * 255 / 101, about 252.
    const dodged = Math.min(255, (light[pixel]! * 255) / (256 - blurred[pixel]!));
    const value = 255 * (dodged / 255) ** 2.2 + (random() - 0.5) * 10;
    put(data, pixel, value, value, 0.98 * value);
  }
}
