import { rng } from '@vantelle/design-format/video/index';

const SIDE = 16;

const soften = (share: number): number => share * share * (3 - 2 * share);

/** A number from 0 to 1 for every place, which changes softly from one whole place to the next. */
export function clouds(seed: number): (x: number, y: number) => number {
  const random = rng(seed);
  const corners = Float64Array.from({ length: SIDE * SIDE }, random);
  return (x, y) => {
    const left = Math.floor(x);
    const top = Math.floor(y);
    const across = soften(x - left);
    const down = soften(y - top);
    const upper = (top & 15) * SIDE;
    const lower = ((top + 1) & 15) * SIDE;
    const one = left & 15;
    const other = (left + 1) & 15;
    const above = corners[upper + one]! * (1 - across) + corners[upper + other]! * across;
    const below = corners[lower + one]! * (1 - across) + corners[lower + other]! * across;
    return above * (1 - down) + below * down;
  };
}
