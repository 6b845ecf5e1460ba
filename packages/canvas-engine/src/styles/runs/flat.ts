import { softened } from '../blur.ts';
import { nearest, palette, saturate } from '../colours.ts';
import { longSide, put, type PixelBuffer } from '../pixels.ts';

const COLOURS = 7;

/** Seven flat colours, like a poster that was cut from paper. */
export function flatDesign(picture: PixelBuffer): void {
  const [reds, greens, blues] = softened(picture, Math.max(2, longSide(picture) / 250), 3);
  const colours = palette([reds!, greens!, blues!], COLOURS).map((colour) => saturate(...colour, 1.15));
  for (let pixel = 0; pixel < reds!.length; pixel++)
    put(picture.data, pixel, ...nearest(colours, reds![pixel]!, greens![pixel]!, blues![pixel]!));
}
