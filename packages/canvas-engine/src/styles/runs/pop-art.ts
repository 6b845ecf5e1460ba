/*
 * Sorts pixels into four inks by how a softened lightness compares with the picture's own
 * quartiles, then lays dots and dark lines over them. Everything is measured on the softened copy
 * before the loop overwrites the pixels.
 */
import { inkLines, softened } from '../blur.ts';
import { hex, percentile } from '../colours.ts';
import { longSide, lumaOf, put, type PixelBuffer } from '../pixels.ts';

/** For the four quarters of the tones, from dark to light. */
const INKS = ['#14213d', '#e5007d', '#00a6e0', '#ffe600'].map(hex);

/** Four loud inks, with light dots in the middle tones. */
export function popArt(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = lumaOf(softened(picture, Math.max(1, side / 400)));
  const quarters = [0.25, 0.5, 0.75].map((share) => percentile(light, share));
  const lines = inkLines(light, width, height, Math.max(1, side / 700), 0.015);
  const cell = Math.max(4, Math.round(side / 110));
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const tone = light[pixel]!;
      // The number of limits reached is the index into INKS, 0 to 3; a tone equal to a limit takes
      // the lighter ink.
      const quarter = quarters.filter((limit) => tone >= limit).length;
      const isDot =
        (quarter === 1 || quarter === 2) &&
        Math.hypot((x % cell) - cell / 2, (y % cell) - cell / 2) < 0.3 * cell;
      const shade = 1 - lines[pixel]!;
      const [red, green, blue] = INKS[quarter]!.map(
        (value) => (isDot ? value + (255 - value) * 0.4 : value) * shade,
      ) as [number, number, number];
      put(data, pixel, red, green, blue);
    }
}
