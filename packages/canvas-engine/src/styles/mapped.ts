/*
 * Repaints a picture in place by lightness alone: each pixel's light is shaped into a tone, which
 * picks its new colour from a ramp. Glints are only collected on the way and drawn after the last
 * pixel, since their arms reach right and down into pixels that the loop would paint over.
 */
import { ramp } from './colours.ts';
import { fbm, rng } from './noise.ts';
import { clamp01, longSide, luma, put, type PixelBuffer } from './pixels.ts';

export interface ToneMap {
  /** The colours from dark to light. */
  colours: readonly string[];
  contrast?: boolean;
  /** How much darker the corners get. */
  vignette?: number;
  /** How much of the tones comes from bands of light. */
  sheen?: number;
  /** The chance of a glint on a light pixel. */
  sparkle?: number;
  seed?: number;
}

/** Paints a picture's tones with other colours. */
export function mapped(picture: PixelBuffer, look: ToneMap): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = luma(picture);
  const table = ramp(look.colours);
  const random = rng(look.seed ?? 11);
  const glints: number[] = [];
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const tone = toneAt(light[pixel]! / 255, x, y, { width, height, side }, look);
      const at = 3 * Math.floor(clamp01(tone) * 255 + 0.5);
      put(data, pixel, table[at]!, table[at + 1]!, table[at + 2]!);
      // A number is drawn only for tones above 0.55, so a change to the tones also moves the
      // glints of the same seed.
      if (look.sparkle && tone > 0.55 && random() < look.sparkle) glints.push(pixel);
    }
  const arm = Math.max(1, Math.floor(side / 500 + 0.5));
  for (const pixel of glints) glint(picture, pixel, arm, table.subarray(765));
}

function toneAt(
  light: number,
  x: number,
  y: number,
  { width, height, side }: { width: number; height: number; side: number },
  { contrast, sheen, vignette }: ToneMap,
): number {
  // An S-curve that keeps 0, 0.5 and 1: 0.25 falls to about 0.16, 0.75 rises to about 0.84.
  let tone = contrast ? light * light * (3 - 2 * light) : light;
  if (sheen) {
    const ripple = 3 * fbm((6 * x) / side, (6 * y) / side, 5);
    const band = 0.5 + 0.5 * Math.sin(((0.8 * x + y) / side) * Math.PI * 3.2 + ripple);
    tone = clamp01(tone * (1 - sheen) + band * sheen + (tone - 0.5) * 0.1);
  }
  // The factor 1.41 brings the distance at a corner to about 1, so a vignette of 0.3 leaves some
  // 70% of the tone there.
  if (vignette) tone *= 1 - vignette * (1.41 * Math.hypot(x / width - 0.5, y / height - 0.5)) ** 2.2;
  return tone;
}

/** A small cross of light. */
function glint({ data, width, height }: PixelBuffer, pixel: number, arm: number, colour: Uint8Array): void {
  const x = pixel % width;
  const y = Math.floor(pixel / width);
  const [red = 0, green = 0, blue = 0] = colour;
  for (let k = -arm; k <= arm; k++) {
    // Without the check on x, an arm would run on into the row above or below.
    if (x + k >= 0 && x + k < width) put(data, pixel + k, red, green, blue);
    if (y + k >= 0 && y + k < height) put(data, pixel + k * width, red, green, blue);
  }
}
