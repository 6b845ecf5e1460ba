import { clamp01 } from './maths.ts';

/** Red, green and blue, whole numbers from 0 to 255. */
export type Rgb = readonly [red: number, green: number, blue: number];

export const WHITE: Rgb = [255, 255, 255];

const LONG = /^#?([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})(?:[0-9a-f]{2})?$/i;
const SHORT = /^#?([0-9a-f])([0-9a-f])([0-9a-f])[0-9a-f]?$/i;

function read(colour: string | undefined): Rgb | null {
  const text = colour?.trim() ?? '';
  const long = LONG.exec(text);
  const pairs =
    long?.slice(1) ??
    SHORT.exec(text)
      ?.slice(1)
      .map((digit) => digit + digit);
  return pairs ? (pairs.map((pair) => parseInt(pair, 16)) as [number, number, number]) : null;
}

/** The colour of "#rrggbb" or "#rgb", also without "#", else the fallback's. */
export const rgb = (colour: string | undefined, fallback: string): Rgb =>
  read(colour) ?? read(fallback) ?? WHITE;

/** A colour as a canvas takes it. */
export const rgba = ([red, green, blue]: Rgb, alpha: number): string =>
  `rgba(${red}, ${green}, ${blue}, ${clamp01(alpha).toFixed(3)})`;

/** The colour at a share of the way from one to another. */
export const mix = (from: Rgb, to: Rgb, share: number): Rgb => {
  const channel = (at: 0 | 1 | 2): number => Math.round(from[at] + (to[at] - from[at]) * share);
  return [channel(0), channel(1), channel(2)];
};
