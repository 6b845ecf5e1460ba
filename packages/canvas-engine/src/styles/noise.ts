import { clamp01 } from './pixels.ts';

/** Numbers from 0 to 1 without a pattern; the same seed gives the same ones. */
export function rng(seed: number): () => number {
  let state = seed | 0;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

/** A number from 0 to 1 for each point of a grid. */
export function hash2(x: number, y: number, seed: number): number {
  let mixed = Math.imul(x, 0x27d4eb2d) ^ Math.imul(y, 0x165667b1) ^ Math.imul(seed, 0x9e3779b1);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x85ebca6b);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

const eased = (share: number): number => share * share * (3 - 2 * share);

/** Soft hills and valleys between 0 and 1, one to each unit. */
export function noise2(x: number, y: number, seed = 1): number {
  const column = Math.floor(x);
  const row = Math.floor(y);
  const u = eased(x - column);
  const v = eased(y - row);
  const a = hash2(column, row, seed);
  const b = hash2(column + 1, row, seed);
  const c = hash2(column, row + 1, seed);
  const d = hash2(column + 1, row + 1, seed);
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/** The same with ever finer ripples on it, about a half. */
export function fbm(x: number, y: number, seed: number, octaves = 4): number {
  let [sum, weights, weight, scale] = [0, 0, 1, 1];
  for (let octave = 0; octave < octaves; octave++) {
    sum += weight * noise2(x * scale, y * scale, seed + 101 * octave);
    weights += weight;
    weight /= 2;
    scale *= 2;
  }
  return clamp01(sum / weights);
}
