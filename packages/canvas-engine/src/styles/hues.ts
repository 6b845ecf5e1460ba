import { groupsRound, nearestOf } from './groups.ts';
import { lightness, type Channel } from './pixels.ts';

type Hue = readonly [red: number, blue: number];

/** A colour's hue and how strong it is: much the same in light and in shade. */
function hueOf(red: number, green: number, blue: number): Hue {
  const share = 220 / (lightness(red, green, blue) + 60);
  return [share * (red - green), 0.6 * share * (blue - (red + green) / 2)];
}

const between = (one: Hue, other: Hue): number => (one[0] - other[0]) ** 2 + (one[1] - other[1]) ** 2;

const SAMPLES = 6000;
const ROUNDS = 6;
/** Of the hues that are farthest from all others, so many may be nothing but a few odd pixels. */
const ODD = 0.006;

/** The hues of a picture, at most so many and so far apart, and which of them each pixel has. */
export function huesOf(
  [reds, greens, blues]: readonly Channel[],
  { most, apart }: { most: number; apart: number },
): { kinds: Uint8Array; count: number } {
  const at = (pixel: number): Hue => hueOf(reds![pixel]!, greens![pixel]!, blues![pixel]!);
  const step = Math.max(1, Math.floor(reds!.length / SAMPLES));
  const samples = Array.from({ length: Math.ceil(reds!.length / step) }, (_, sample) => at(sample * step));
  let hues = farApart(samples, most, apart);
  for (let round = 0; round < ROUNDS; round++)
    hues = groupsRound(hues, samples, between).map(({ mean }) => mean);
  const kinds = new Uint8Array(reds!.length);
  for (let pixel = 0; pixel < kinds.length; pixel++) kinds[pixel] = nearestOf(hues, at(pixel), between);
  return { kinds, count: hues.length };
}

/** Grey, and then always what is farthest from all that were taken. */
function farApart(samples: readonly Hue[], most: number, apart: number): Hue[] {
  const hues: Hue[] = [[0, 0]];
  const far = Float64Array.from(samples, (sample) => between(sample, hues[0]!));
  while (hues.length < most) {
    const limit = far.toSorted()[Math.floor((1 - ODD) * (far.length - 1))]!;
    if (limit < apart * apart) break;
    const next = samples[far.indexOf(limit)]!;
    hues.push(next);
    samples.forEach((sample, index) => (far[index] = Math.min(far[index]!, between(sample, next))));
  }
  return hues;
}
