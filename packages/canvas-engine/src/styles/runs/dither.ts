import { channels, put, type Channel, type PixelBuffer } from '../pixels.ts';

const LEVEL = 85;

/** Few colours in square dots, as on an old screen. */
export function dither(picture: PixelBuffer): void {
  const colours = channels(picture);
  for (const channel of colours) spread(channel, picture.width, picture.height);
  const [reds, greens, blues] = colours;
  for (let pixel = 0; pixel < reds.length; pixel++)
    put(picture.data, pixel, reds[pixel]!, greens[pixel]!, blues[pixel]!);
}

/** Rounds each value to its level and hands what that changed to the neighbours. */
function spread(values: Channel, width: number, height: number): void {
  for (let y = 0, at = 0; y < height; y++)
    for (let x = 0; x < width; x++, at++) {
      const old = values[at]!;
      const level = Math.min(255, Math.max(0, Math.floor(old / LEVEL + 0.5) * LEVEL));
      const error = (old - level) / 16;
      values[at] = level;
      if (x + 1 < width) values[at + 1]! += 7 * error;
      if (y + 1 === height) continue;
      if (x > 0) values[at + width - 1]! += 3 * error;
      values[at + width]! += 5 * error;
      if (x + 1 < width) values[at + width + 1]! += error;
    }
}
