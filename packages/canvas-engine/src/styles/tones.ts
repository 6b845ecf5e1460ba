import { gauss } from './blur.ts';
import { clamp01, type Channel } from './pixels.ts';

/** How many of the values, from 0 to 255, lie at each whole number, as a share of all. */
function sharesOf(values: Channel): Float64Array {
  const shares = new Float64Array(256);
  for (const value of values) shares[Math.min(255, Math.max(0, value)) | 0]! += 1 / values.length;
  return shares;
}

/** How many of the values lie at each whole number or below it, as a share of all. */
export function ranksOf(values: Channel): Float64Array {
  let sum = 0;
  return sharesOf(values).map((share) => (sum += share));
}

/** A picture whose tones lie closer together than this stays soft. */
const LEAST_SPAN = 140;

/** The tone that a drawing of a picture begins with, and how many it spans. What is grey throughout stays grey. */
export function tonesOf(light: Channel): { dark: number; span: number } {
  const ranks = ranksOf(light);
  const dark = ranks.findIndex((rank) => rank > 0.01);
  const bright = ranks.findIndex((rank) => rank > 0.985);
  const missing = LEAST_SPAN - (bright - dark);
  if (missing <= 0) return { dark, span: bright - dark };
  return { dark: dark - (missing * dark) / (255 - bright + dark), span: LEAST_SPAN };
}

/**
 * How light a picture is to somebody who draws it, 0 to 1: its tones reach both ends, and what is lighter or darker than a
 * neighbourhood of this size stands out by so much more.
 */
export function drawnLight(
  light: Channel,
  width: number,
  height: number,
  { reach, lift }: { reach: number; lift: number },
): Channel {
  const { dark, span } = tonesOf(light);
  const around = gauss(light, width, height, reach);
  return light.map((value, pixel) => clamp01((value + lift * (value - around[pixel]!) - dark) / span));
}

/** The values between so many steps of light, each where few pixels of the picture lie. */
export function stepsOf(light: Channel, count: number): number[] {
  const shares = sharesOf(light);
  let middles = Array.from({ length: count }, (_, step) => (255 * (step + 0.5)) / count);
  const between = (): number[] => middles.slice(1).map((middle, step) => (middle + middles[step]!) / 2);
  for (let round = 0; round < 12; round++) {
    const ends = [0, ...between(), 256];
    middles = middles.map((middle, step) => {
      // A step without pixels stays where it is.
      let [sum, all] = [0.02 * middle, 0.02];
      for (let tone = Math.ceil(ends[step]!); tone < ends[step + 1]!; tone++) {
        sum += tone * shares[tone]!;
        all += shares[tone]!;
      }
      return sum / all;
    });
  }
  return between();
}
