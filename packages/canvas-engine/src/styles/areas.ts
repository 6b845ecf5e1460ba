import type { Channel } from './pixels.ts';

/** The parts of a picture that hang together: each pixel's number, below `count`. */
export interface Areas {
  of: Int32Array;
  count: number;
}

/** Sorts pixels into kinds by their values. */
export function kindsOf(values: Channel, kindOf: (value: number) => number): Uint8Array {
  const kinds = new Uint8Array(values.length);
  for (let pixel = 0; pixel < kinds.length; pixel++) kinds[pixel] = kindOf(values[pixel]!);
  return kinds;
}

/** Things of which some become one. */
export class Unions {
  readonly #over: number[] = [];

  /** Numbers one more thing. */
  add(): number {
    return this.#over.push(this.#over.length) - 1;
  }

  /** The one that stands for all that have become one with this. */
  of(one: number): number {
    const over = this.#over;
    let top = one;
    while (over[top] !== top) top = over[top] = over[over[top]!]!;
    return top;
  }

  /** Both become one; the first stands for it. */
  join(first: number, second: number): void {
    this.#over[this.of(second)] = this.of(first);
  }
}

/** Finds the areas whose pixels are of one kind and lie side by side. */
export function areasOf(kinds: Uint8Array, width: number): Areas {
  const unions = new Unions();
  const of = new Int32Array(kinds.length);
  for (let pixel = 0; pixel < kinds.length; pixel++) {
    const kind = kinds[pixel]!;
    const left = pixel % width && kinds[pixel - 1] === kind ? of[pixel - 1]! : -1;
    const above = pixel >= width && kinds[pixel - width] === kind ? of[pixel - width]! : -1;
    if (left >= 0 && above >= 0 && left !== above) unions.join(above, left);
    of[pixel] = above >= 0 ? above : left >= 0 ? left : unions.add();
  }
  return numbered(of, unions);
}

/** Gives the areas that are left numbers without gaps. */
function numbered(of: Int32Array, unions: Unions): Areas {
  const numbers = new Map<number, number>();
  const known: number[] = [];
  for (let pixel = 0; pixel < of.length; pixel++) {
    const area = of[pixel]!;
    if (known[area] === undefined) {
      const top = unions.of(area);
      if (!numbers.has(top)) numbers.set(top, numbers.size);
      known[area] = numbers.get(top)!;
    }
    of[pixel] = known[area]!;
  }
  return { of, count: numbers.size };
}

/** How many pixels each area has. */
export function sizesOf({ of, count }: Areas): Int32Array {
  const sizes = new Int32Array(count);
  for (const area of of) sizes[area]!++;
  return sizes;
}

/** Each pixel becomes of the kind that most of the square round it is of: specks go, and outlines run smoothly. */
export function tidied(
  kinds: Uint8Array,
  width: number,
  height: number,
  { reach, count }: { reach: number; count: number },
): Uint8Array {
  const result = new Uint8Array(kinds.length);
  const counts = new Int32Array(count);
  const add = (x: number, y: number, by: number): void => {
    const column = Math.min(width - 1, Math.max(0, x));
    const last = height - 1;
    for (let row = y - reach; row <= y + reach; row++)
      counts[kinds[(row < 0 ? 0 : row > last ? last : row) * width + column]!]! += by;
  };
  for (let y = 0, pixel = 0; y < height; y++) {
    counts.fill(0);
    for (let x = -reach; x < reach; x++) add(x, y, 1);
    for (let x = 0; x < width; x++, pixel++) {
      add(x + reach, y, 1);
      let most = kinds[pixel]!;
      for (let kind = 0; kind < count; kind++) if (counts[kind]! > counts[most]!) most = kind;
      result[pixel] = most;
      add(x - reach, y, -1);
    }
  }
  return result;
}
