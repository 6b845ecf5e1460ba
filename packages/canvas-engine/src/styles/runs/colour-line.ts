import { inkLines, softened } from '../blur.ts';
import { saturate } from '../colours.ts';
import { ink, longSide, lumaOf, type PixelBuffer, type Rgb } from '../pixels.ts';

const faint = (value: number): number => 255 - (255 - value) * 0.06;

/** Lines in the colours of the picture, on a breath of them. */
export function colourLine(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const [reds, greens, blues] = softened(picture, Math.max(1, side / 600), 1);
  const light = lumaOf([reds!, greens!, blues!]);
  const lines = inkLines(light, width, height, Math.max(0.8, side / 700), 0.008);
  for (let pixel = 0; pixel < lines.length; pixel++) {
    const colour: Rgb = [reds![pixel]!, greens![pixel]!, blues![pixel]!];
    const line = saturate(...colour, 1.7).map((value) => value * 0.78) as [number, number, number];
    ink(data, pixel, [faint(colour[0]), faint(colour[1]), faint(colour[2])], line, lines[pixel]!);
  }
}
