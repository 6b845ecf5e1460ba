import { distance, type Lab } from './lab.ts';
import type { Channel } from '../pixels.ts';

const SAMPLES = 5000;
const ROUNDS = 5;
/** Colours that are no further apart than this look like a mistake beside each other. */
const ALIKE = 0.0035;

interface Group {
  mean: Lab;
  size: number;
}

/** The colours that stand best for a picture, from dark to light. A small thing keeps its own when nothing else has it. */
export function mainColours([light, red, yellow]: readonly Channel[], most: number): Lab[] {
  const samples: Lab[] = [];
  const step = Math.max(1, Math.floor(light!.length / SAMPLES));
  for (let pixel = 0; pixel < light!.length; pixel += step)
    samples.push([light![pixel]!, red![pixel]!, yellow![pixel]!]);
  let groups = groupsRound(farApart(samples, 3 * most), samples);
  for (let round = 0; round < ROUNDS; round++)
    groups = groupsRound(
      groups.map(({ mean }) => mean),
      samples,
    );
  while (joinNearest(groups, groups.length > most ? Infinity : ALIKE));
  return groups.map(({ mean }) => mean).sort((one, other) => one[0] - other[0]);
}

/** Begins anywhere, then takes what those before serve badly. */
function farApart(samples: readonly Lab[], count: number): Lab[] {
  const centres = [samples[samples.length >> 1]!];
  const gaps = new Float32Array(samples.length).fill(Infinity);
  while (centres.length < count) {
    let sum = 0;
    for (let at = 0; at < samples.length; at++) {
      gaps[at] = Math.min(gaps[at]!, distance(centres.at(-1)!, ...samples[at]!));
      sum += gaps[at]!;
    }
    let rest = sum * ((centres.length * 0.618) % 1);
    const next = gaps.findIndex((gap) => (rest -= gap) <= 0);
    centres.push(samples[Math.max(0, next)]!);
  }
  return centres;
}

/** The samples by the centre that is nearest to each. */
function groupsRound(centres: readonly Lab[], samples: readonly Lab[]): Group[] {
  const sums = centres.map(() => [0, 0, 0, 0] as [number, number, number, number]);
  for (const sample of samples) {
    let [nearest, least] = [0, Infinity];
    for (let at = 0; at < centres.length; at++) {
      const gap = distance(centres[at]!, ...sample);
      if (gap < least) [nearest, least] = [at, gap];
    }
    const sum = sums[nearest]!;
    for (const at of [0, 1, 2] as const) sum[at] += sample[at];
    sum[3]++;
  }
  return sums.map(([light, red, yellow, size], at) => ({
    mean: size ? [light / size, red / size, yellow / size] : centres[at]!,
    size,
  }));
}

/** Makes one of the two groups that are missed least. Nothing happens when they are further apart than this. */
function joinNearest(groups: Group[], furthest: number): boolean {
  let [least, first, second] = [Infinity, 0, 0];
  for (const [i, one] of groups.entries())
    for (const [k, other] of groups.slice(0, i).entries()) {
      const loss = Math.sqrt(Math.min(one.size, other.size)) * distance(one.mean, ...other.mean);
      if (loss < least) [least, first, second] = [loss, k, i];
    }
  const [one, other] = [groups[first]!, groups[second]!];
  if (groups.length < 3 || distance(one.mean, ...other.mean) > furthest) return false;
  const share = one.size / Math.max(1, one.size + other.size);
  const between = (at: 0 | 1 | 2): number => other.mean[at] + (one.mean[at] - other.mean[at]) * share;
  groups[first] = { mean: [between(0), between(1), between(2)], size: one.size + other.size };
  groups.splice(second, 1);
  return true;
}
