import { inkLines, softened } from '../blur.ts';
import { saturate } from '../colours.ts';
import { longSide, lumaOf, put, type PixelBuffer } from '../pixels.ts';

const bandOf = (tone: number): number => (tone < 0.25 ? 0.2 : tone < 0.55 ? 0.47 : 0.85);

/** Three tones of light on clear colours, as in animated films. */
export function modernComic(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const colours = softened(picture, Math.max(1, side / 400));
  const light = lumaOf(colours);
  const lines = inkLines(light, width, height, Math.max(0.8, side / 900), 0.015);
  for (let pixel = 0; pixel < light.length; pixel++) {
    const tone = light[pixel]! / 255;
    const gain = Math.min(2.2, Math.max(0.45, bandOf(tone) / Math.max(0.05, tone)));
    const [red, green, blue] = saturate(
      colours[0]![pixel]!,
      colours[1]![pixel]!,
      colours[2]![pixel]!,
      1.3,
    ).map((value) => Math.min(255, value * gain) * (1 - 0.85 * lines[pixel]!)) as [number, number, number];
    put(data, pixel, red, green, blue);
  }
}
