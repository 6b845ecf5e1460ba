import { gauss } from '../blur.ts';
import { rng } from '../noise.ts';
import type { Channel } from '../pixels.ts';

/** How many pixels the paper's grain goes on before it begins anew, without a seam. */
const TILE = 512;
const MARGIN = 32;

/** The grain of drawing card under a light from the top left: how much lighter it is at a place. */
export function paperGrain(): (x: number, y: number) => number {
  const random = rng(3);
  const rough = Float32Array.from({ length: TILE * TILE }, () => random() - 0.5);
  const side = TILE + 2 * MARGIN;
  const endless = new Float32Array(side * side);
  for (let y = 0, at = 0; y < side; y++)
    for (let x = 0; x < side; x++, at++) endless[at] = rough[(y % TILE) * TILE + (x % TILE)]!;
  const [fine, wide] = [1.2, 6].map((sigma) => gauss(endless, side, side, sigma)) as [Channel, Channel];
  const tile = fine.map((value, at) => 0.35 * (value - (fine[at + side + 1] ?? 0)) + 0.5 * wide[at]!);
  return (x, y) => tile[((y & (TILE - 1)) + MARGIN) * side + (x & (TILE - 1)) + MARGIN]!;
}
