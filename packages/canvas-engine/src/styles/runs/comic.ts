import { inkLines, softened } from '../blur.ts';
import { saturate } from '../colours.ts';
import { longSide, lumaOf, put, type PixelBuffer } from '../pixels.ts';

/** Colours have five steps of light. Each keeps its hue: stepped by themselves, red, green and blue would make spots. */
const LEVEL = 63.75;
/** Dots show in tones between these. */
const DARK = 0.12;
const LIGHT = 0.62;

/** Strong colours in steps, black lines, and dots that grow with the shade. */
export function comic(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const colours = softened(picture, Math.max(1, side / 500));
  const light = lumaOf(colours);
  const lines = inkLines(light, width, height, Math.max(1, side / 600), 0.012);
  const cell = Math.max(4, Math.round(side / 130));
  const [reds, greens, blues] = colours as [Float32Array, Float32Array, Float32Array];
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const [red, green, blue] = saturate(reds[pixel]!, greens[pixel]!, blues[pixel]!, 1.35);
      const dot = isDot(x, y, cell, light[pixel]! / 255) ? 0.62 : 1;
      const gain = stepped(Math.max(red, green, blue, 1)) * dot * (1 - 0.95 * lines[pixel]!);
      put(data, pixel, red * gain, green * gain, blue * gain);
    }
}

/** By how much a value changes when it takes the nearest step. */
const stepped = (value: number): number => (Math.floor(value / LEVEL + 0.5) * LEVEL) / value;

/** The dots stand on a grid that is turned by 45 degrees. */
function isDot(x: number, y: number, cell: number, tone: number): boolean {
  if (tone <= DARK || tone >= LIGHT) return false;
  const u = (((x + y) / Math.SQRT2) % cell) - cell / 2;
  const v = (((x - y + 1e6) / Math.SQRT2) % cell) - cell / 2;
  return Math.hypot(u, v) < cell * (LIGHT - tone);
}
