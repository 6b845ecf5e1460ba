import type { Letter } from './pen.ts';
import { lettersOf, type TextBlock } from './text-blocks.ts';

/** How far apart two letters may stand, in parts of their size, that are painted in the same place. */
const NEAR = 0.06;

/** Letters by their size and place, so that a page with many of them needs no comparing of each with all. */
class Places {
  private readonly cells = new Map<string, Letter[]>();

  private cellsOf({ size, place }: Letter, reach: number): string[] {
    const [a = 0, b = 0, , , x = 0, y = 0] = place;
    const height = size * Math.hypot(a, b);
    const cell = (at: number) => Math.floor(at / height);
    const left = cell(x - reach * height);
    const right = cell(x + reach * height);
    const low = cell(y - reach * height);
    const high = cell(y + reach * height);
    return [
      ...new Set(
        [left, right].flatMap((across) => [low, high].map((up) => `${height.toFixed(3)} ${across} ${up}`)),
      ),
    ];
  }

  add(letter: Letter): void {
    for (const cell of this.cellsOf(letter, 0))
      this.cells.set(cell, [...(this.cells.get(cell) ?? []), letter]);
  }

  near(letter: Letter): Letter[] {
    const { size, place } = letter;
    const reach = NEAR * size * Math.hypot(place[0]!, place[1]!);
    const isNear = (other: Letter): boolean =>
      [4, 5].every((axis) => Math.abs(place[axis]! - other.place[axis]!) < reach);
    return this.cellsOf(letter, NEAR)
      .flatMap((cell) => this.cells.get(cell) ?? [])
      .filter(isNear);
  }
}

/**
 * The letters that another text paints in the same place once more: outlines below or above a text, for one. Whoever reads
 * or copies the words should meet each only once. What stays is the last text, or one whose letters are no drawings.
 */
export function copiesAmong(blocks: readonly TextBlock[]): Set<Letter> {
  const kept = new Places();
  const copies = new Set<Letter>();
  const isDrawn = ({ outline }: Letter): boolean => outline !== undefined;
  for (const letter of blocks.flatMap(lettersOf)) if (!isDrawn(letter)) kept.add(letter);
  for (const block of blocks.toReversed()) {
    const drawn = lettersOf(block).filter(isDrawn);
    const others = drawn.filter((letter) => kept.near(letter).length === 0);
    for (const letter of new Set(drawn).difference(new Set(others))) copies.add(letter);
    others.forEach((letter) => kept.add(letter));
  }
  return copies;
}
