import type { StyleId } from './looks.table.ts';
import type { PixelBuffer } from './pixels.ts';
import { STYLE_RUNS } from './runs/index.ts';

/** Turns a picture's own pixels into a style. A photo takes up to a second. */
export function paintStyle(picture: PixelBuffer, style: StyleId): PixelBuffer {
  STYLE_RUNS[style](picture);
  return picture;
}
