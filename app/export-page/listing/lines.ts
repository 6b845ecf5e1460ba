import type { CardRow } from '@vantelle/selling/listing/photo-words';
import { fontOf, STRONG_WORDS, WORDS, type Brush } from './brush.ts';

interface Word {
  text: string;
  family: string;
  x: number;
}

/** Longer words are broken anywhere: some languages write whole sentences without a blank. */
const LONGEST_WORD = 20;
const signs = new Intl.Segmenter();

interface Part {
  text: string;
  family: string;
  /** Whether a blank follows. */
  ends: boolean;
}

function partsOf({ strong = '', text }: CardRow): Part[] {
  const split = (words: string, family: string): Part[] =>
    words
      .split(/[ \t\n]+/)
      .filter(Boolean)
      .flatMap((word) => {
        if (word.length <= LONGEST_WORD) return { text: word, family, ends: true };
        const letters = [...signs.segment(word)];
        return letters.map(({ segment }, at) => ({ text: segment, family, ends: at === letters.length - 1 }));
      });
  return [...split(strong, STRONG_WORDS), ...split(text, WORDS)];
}

function widthOf(brush: Brush, { text, family }: Pick<Word, 'text' | 'family'>, size: number): number {
  brush.font = fontOf(family, size);
  return brush.measureText(text).width;
}

/** A row's words in as many lines as they need. */
export function linesOf(brush: Brush, row: CardRow, size: number, width: number): Word[][] {
  const lines: Word[][] = [[]];
  let x = 0;
  for (const { text, family, ends } of partsOf(row)) {
    const wide = widthOf(brush, { text, family }, size);
    if (x > 0 && x + wide > width) {
      lines.push([]);
      x = 0;
    }
    lines.at(-1)!.push({ text, family, x });
    x += wide + (ends ? size * 0.27 : 0);
  }
  return lines;
}

/** Whether each word is as narrow as the column. */
export const fitsAcross = (brush: Brush, row: CardRow, size: number, width: number): boolean =>
  partsOf(row).every((part) => widthOf(brush, part, size) <= width);

/** How far a line reaches. */
export function lineWidth(brush: Brush, line: readonly Word[], size: number): number {
  const last = line.at(-1);
  return last ? last.x + widthOf(brush, last, size) : 0;
}

/** Writes a line with its middle at `y`. */
export function writeLine(brush: Brush, line: readonly Word[], size: number, x: number, y: number): void {
  Object.assign(brush, { textAlign: 'left', textBaseline: 'alphabetic' });
  for (const word of line) {
    brush.font = fontOf(word.family, size);
    brush.fillText(word.text, x + word.x, y + size * 0.36);
  }
}

/** Breaks a title where its lines are most alike, and finds the size in which it fills the width. */
export function titleIn(
  brush: Brush,
  family: string,
  title: string,
  width: number,
  { largest, lines }: { largest: number; lines: 1 | 2 },
): { lines: string[]; size: number } {
  const parts = title.split(' ');
  const breaks =
    lines === 1 ? [] : parts.slice(1).map((_, at) => [parts.slice(0, at + 1), parts.slice(at + 1)]);
  const ways = [[title], ...breaks.map((both) => both.map((part) => part.join(' ')))];
  brush.font = fontOf(family, 100);
  const sized = ways.map((way) => {
    const widest = Math.max(...way.map((line) => brush.measureText(line).width));
    return { lines: way, size: Math.min(largest, (100 * width) / widest) };
  });
  return sized.reduce((best, way) => (way.size > best.size + 1 ? way : best));
}
