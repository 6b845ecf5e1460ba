import { groupsRound } from '../groups.ts';
import { distance, type Lab } from './lab.ts';
import type { Channel } from '../pixels.ts';

const SAMPLES = 5000;
const ROUNDS = 3;
/** All colours are looked at in parts of this size, and so many of them at most. */
const PART = 0.06;
const MOST_PARTS = 90;

interface Group {
  mean: Lab;
  size: number;
}

const gapOf = (one: Lab, other: Lab): number => distance(one, ...other);

export interface ColourWishes {
  /** The most colours. */
  colours: number;
  /** Those that are nearer to each other become one; by the square of their distance. */
  apart: number;
}

/** The colours that stand best for a picture, from dark to light. A small thing keeps its own when nothing else has it. */
export function mainColours(
  [light, red, yellow]: readonly Channel[],
  { colours: most, apart }: ColourWishes,
): Lab[] {
  const samples: Lab[] = [];
  const step = Math.max(1, Math.floor(light!.length / SAMPLES));
  for (let pixel = 0; pixel < light!.length; pixel += step)
    samples.push([light![pixel]!, red![pixel]!, yellow![pixel]!]);
  const groups = groupsRound(usual(samples), samples, gapOf);
  while (joinNearest(groups, groups.length > most ? Infinity : apart));
  let colours = groups.map(({ mean }) => mean);
  for (let round = 0; round < ROUNDS; round++)
    colours = groupsRound(colours, samples, gapOf).map(({ mean }) => mean);
  return colours.sort((one, other) => one[0] - other[0]);
}

/** What samples have in common that lie in the same part of all colours; parts with next to none don't count. */
function usual(samples: readonly Lab[]): Lab[] {
  const parts = new Map<string, Lab[]>();
  for (const sample of samples) {
    const key = sample.map((value) => Math.round(value / PART)).join();
    const part = parts.get(key);
    if (part) part.push(sample);
    else parts.set(key, [sample]);
  }
  const sorted = [...parts.values()].sort((one, other) => other.length - one.length).slice(0, MOST_PARTS);
  return sorted.map((part) => {
    const mean = (at: 0 | 1 | 2): number => part.reduce((sum, sample) => sum + sample[at], 0) / part.length;
    return [mean(0), mean(1), mean(2)];
  });
}

/** Makes one of the two groups that are missed least. Nothing happens when they are further apart than this. */
function joinNearest(groups: Group[], furthest: number): boolean {
  let [least, first, second] = [Infinity, 0, 0];
  for (const [i, one] of groups.entries())
    for (const [k, other] of groups.slice(0, i).entries()) {
      const loss = Math.sqrt(Math.min(one.size, other.size)) * gapOf(one.mean, other.mean);
      if (loss < least) [least, first, second] = [loss, k, i];
    }
  const one = groups[first]!;
  const other = groups[second]!;
  if (groups.length < 3 || gapOf(one.mean, other.mean) > furthest) return false;
  const share = one.size / Math.max(1, one.size + other.size);
  const between = (at: 0 | 1 | 2): number => other.mean[at] + (one.mean[at] - other.mean[at]) * share;
  groups[first] = { mean: [between(0), between(1), between(2)], size: one.size + other.size };
  groups.splice(second, 1);
  return true;
}
