import { type Areas, areasOf, Unions } from './areas.ts';
import type { Channel, Rgb } from './pixels.ts';

/** Areas with the colour that each is painted in. */
export interface Regions extends Areas {
  colours: Rgb[];
}

/** Adds up the colours of areas, also when areas become one. */
class Mixes {
  readonly #sums: Float64Array;

  constructor({ of, count }: Areas, [reds, greens, blues]: readonly Channel[]) {
    const sums = new Float64Array(4 * count);
    for (let pixel = 0; pixel < of.length; pixel++) {
      const at = 4 * of[pixel]!;
      sums[at]! += reds![pixel]!;
      sums[at + 1]! += greens![pixel]!;
      sums[at + 2]! += blues![pixel]!;
      sums[at + 3]! += 1;
    }
    this.#sums = sums;
  }

  size(area: number): number {
    return this.#sums[4 * area + 3]!;
  }

  colour(area: number): Rgb {
    const sums = this.#sums;
    const at = 4 * area;
    const size = this.size(area);
    return [sums[at]! / size, sums[at + 1]! / size, sums[at + 2]! / size];
  }

  between(one: number, other: number): number {
    const [a, b, c] = this.colour(one);
    const [d, e, f] = this.colour(other);
    return Math.sqrt((a - d) ** 2 + (b - e) ** 2 + (c - f) ** 2);
  }

  pour(from: number, into: number): void {
    for (let part = 0; part < 4; part++) this.#sums[4 * into + part]! += this.#sums[4 * from + part]!;
  }
}

/** Every two areas that touch. */
function neighboursOf({ of, count }: Areas, width: number): [number, number][] {
  const pairs = new Set<number>();
  const touch = (one: number, other: number): void => {
    if (one !== other) pairs.add(Math.min(one, other) * count + Math.max(one, other));
  };
  for (let pixel = 1; pixel < of.length; pixel++) {
    if (pixel % width) touch(of[pixel - 1]!, of[pixel]!);
    if (pixel >= width) touch(of[pixel - width]!, of[pixel]!);
  }
  return Array.from(pairs, (pair) => [Math.floor(pair / count), pair % count]);
}

/** Neighbours whose colours are less than this apart become one; the smaller an area, the more it must stand out. */
interface Joining {
  apart: number;
  /** Areas of fewer pixels than this have to. A pupil stays, a speck goes. */
  small: number;
}

/** Joins the areas that are most alike first, and answers which one stands for each. */
function joined(areas: Areas, mixes: Mixes, width: number, { apart, small }: Joining): number[] {
  const unions = new Unions();
  for (let area = 0; area < areas.count; area++) unions.add();
  const pairs = neighboursOf(areas, width).map(([a, b]) => ({ a, b, between: mixes.between(a, b) }));
  const sorted = pairs.toSorted((one, other) => one.between - other.between);
  // What has grown meanwhile may be more alike than it was.
  for (const pair of [...sorted, ...sorted]) {
    const a = unions.of(pair.a);
    const b = unions.of(pair.b);
    const size = Math.min(mixes.size(a), mixes.size(b));
    if (a === b || mixes.between(a, b) > apart * Math.max(1, (small / size) ** 1.2)) continue;
    unions.join(a, b);
    mixes.pour(b, a);
  }
  return Array.from({ length: areas.count }, (_, area) => unions.of(area));
}

/** The flat regions of a picture whose pixels were sorted into kinds, each in the mean of its colours. */
export function regionsOf(
  kinds: Uint8Array,
  colours: readonly Channel[],
  width: number,
  joining: Joining,
): Regions {
  const areas = areasOf(kinds, width);
  const mixes = new Mixes(areas, colours);
  const tops = joined(areas, mixes, width, joining);
  return {
    of: areas.of.map((area) => tops[area]!),
    count: areas.count,
    colours: tops.map((top) => mixes.colour(top)),
  };
}
