/*
 * Calculates with colours as red, green and blue from 0 to 255: reads and blends them, strengthens
 * them, and picks the few that represent a picture. The palette and the search for the nearest
 * colour share one measure of distance, while light serves only to put colours in order. Tone
 * thresholds for dots are built once, on loading.
 */
import { groupsRound, nearestOf } from './groups.ts';
import type { Channel, Rgb } from './pixels.ts';

/** A colour written as "#rrggbb". */
export const hex = (colour: string): Rgb => {
  // Needs all six digits: "#ff8000" gives 255, 128, 0, but "#f80" would be read as 0, 15, 128.
  const value = parseInt(colour.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

/** The colours for all 256 tones, running through the given ones: three bytes each. */
export function ramp(colours: readonly string[]): Uint8Array {
  const stops = colours.map(hex);
  const table = new Uint8Array(768);
  for (let tone = 0; tone < 256; tone++) {
    const place = (tone / 255) * (stops.length - 1);
    // Tone 255 falls on the last stop, so the cap keeps a stop after `at`. At least two colours
    // are needed. With three, tone 200 lies at 1.57: 57% of the way from the second to the third.
    const at = Math.min(stops.length - 2, Math.floor(place));
    const from = stops[at]!;
    const to = stops[at + 1]!;
    for (const channel of [0, 1, 2] as const)
      table[3 * tone + channel] = Math.floor(
        from[channel] + (to[channel] - from[channel]) * (place - at) + 0.5,
      );
  }
  return table;
}

/** Moves a colour away from its grey. */
export function saturate(red: number, green: number, blue: number, factor: number): [number, number, number] {
  const grey = 0.299 * red + 0.587 * green + 0.114 * blue;
  // Factor 1 changes nothing and 0 leaves the grey; the limits can shift the hue of strong
  // colours.
  const away = (value: number): number => Math.min(255, Math.max(0, grey + (value - grey) * factor));
  return [away(red), away(green), away(blue)];
}

const lightOf = ([red, green, blue]: Rgb): number => 0.3 * red + 0.59 * green + 0.11 * blue;

const gapOf = (one: Rgb, other: Rgb): number =>
  (one[0] - other[0]) ** 2 + (one[1] - other[1]) ** 2 + (one[2] - other[2]) ** 2;

export const nearest = (colours: readonly Rgb[], red: number, green: number, blue: number): Rgb =>
  colours[nearestOf(colours, [red, green, blue], gapOf)]!;

const SAMPLES = 6000;
const ROUNDS = 8;

/** The colours that stand best for a picture, from dark to light. */
export function palette([reds, greens, blues]: readonly Channel[], count: number): Rgb[] {
  const samples: Rgb[] = [];
  // Rounding down can give nearly twice `SAMPLES`: 11999 pixels still have step 1.
  const step = Math.max(1, Math.floor(reds!.length / SAMPLES));
  for (let pixel = 0; pixel < reds!.length; pixel += step)
    samples.push([reds![pixel]!, greens![pixel]!, blues![pixel]!]);
  samples.sort((one, other) => lightOf(one) - lightOf(other));
  // Starts from the middle of equal slices by light: for 4 colours and 6000 samples, numbers 750,
  // 2250, 3750 and 5250.
  const middle = (slice: number): number =>
    Math.min(samples.length - 1, Math.floor(((slice + 0.5) / count) * samples.length));
  let centres = Array.from({ length: count }, (_, slice) => samples[middle(slice)]!);
  for (let round = 0; round < ROUNDS; round++)
    centres = groupsRound(centres, samples, gapOf).map(({ mean }) => mean);
  return centres.toSorted((one, other) => lightOf(one) - lightOf(other));
}

/** The value below which this share of the values lies. */
export function percentile(values: Channel, share: number): number {
  const sorted = values.toSorted();
  // The cap lets a share of 1 give the largest value.
  return sorted[Math.min(sorted.length - 1, Math.floor(share * sorted.length))]!;
}

/**
 * Four copies make a square twice as wide, and each number still occurs once: [[0]] becomes [[0,
 * 2], [3, 1]], then a first row of 0, 8, 2, 10.
 */
const doubled = (block: readonly number[][]): number[][] => {
  const part = (add: number): number[][] => block.map((row) => row.map((value) => 4 * value + add));
  const beside = (left: number[][], right: number[][]): number[][] =>
    left.map((row, y) => [...row, ...right[y]!]);
  return [...beside(part(0), part(2)), ...beside(part(3), part(1))];
};

/** Thresholds between 0 and 1 that spread dots evenly, by row and column. */
export const BAYER8: readonly (readonly number[])[] = doubled(doubled(doubled([[0]]))).map((row) =>
  row.map((value) => (value + 0.5) / 64),
);
