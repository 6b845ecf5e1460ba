import type { Letter } from './pen.ts';
import { LEFTWARD } from './reading-order.ts';
import { lettersOf, linesOf, type TextBlock } from './text-blocks.ts';

/** From here on, in parts of its size, a gap before a letter passes for a blank. */
const GAP = 0.08;

/** Some programs read marks of Hebrew and Arabic words from the wrong end: they are marked only where they have to be. */
const LEFTWARD_GAP = 0.15;

/** The next letter of a word is never further away. */
const FAR = 3;

/** Where a letter begins, seen from the end of the one before it, in parts of its size: in the direction of reading, and up. */
function stepBetween(
  { frame, advance, size, text }: Letter,
  next: Letter,
): { gap: number; up: number; turn: number } {
  const [a = 1, b = 0, c = 0, d = 1, x = 0, y = 0] = frame;
  const right = next.frame[4]! - x;
  const up = next.frame[5]! - y;
  const area = a * d - b * c;
  const turn = a * next.frame[1]! - b * next.frame[0]!;
  const along = (d * right - c * up) / area;
  const isLeftward = LEFTWARD.test(text) && LEFTWARD.test(next.text);
  return {
    gap: (isLeftward ? -along - next.advance : along - advance) / size,
    up: (a * up - b * right) / area / size,
    turn,
  };
}

/** Letters that belong to one word, by the blanks between words and by their places. */
function wordsIn(letters: readonly Letter[]): Letter[][] {
  const words: Letter[][] = [];
  let before: Letter | undefined;
  for (const letter of letters) {
    const { gap, up } = before ? stepBetween(before, letter) : { gap: FAR, up: 0 };
    const continues = Math.abs(gap) < FAR && Math.abs(up) < 1 && gap > -0.5;
    if (/^\s*$/.test(letter.text)) before = undefined;
    else {
      if (continues) words.at(-1)!.push(letter);
      else words.push([letter]);
      before = letter;
    }
  }
  return words;
}

/** Whether a program that reads the page would take the word apart. */
const isTorn = (word: readonly Letter[]): boolean =>
  word.some((letter, index) => {
    const before = word[index - 1];
    const { gap, turn } = before ? stepBetween(before, letter) : { gap: 0, turn: 0 };
    return gap > (LEFTWARD.test(letter.text) ? LEFTWARD_GAP : GAP) || Math.abs(turn) > 1e-3;
  });

const meaning = (text: string): string =>
  `/Span <</ActualText <FEFF${Buffer.from(text, 'utf16le').swap16().toString('hex').toUpperCase()}>>> BDC\n`;

/** Letters with their torn words marked as whole ones. */
function marked(letters: readonly Letter[], torn: readonly Letter[][]): TextBlock['parts'] {
  const first = new Map(torn.map((word) => [word[0], word]));
  const last = new Set(torn.map((word) => word.at(-1)));
  return letters.flatMap((letter) => {
    const word = first.get(letter);
    const opening = word ? [meaning(word.map(({ text }) => text).join(''))] : [];
    return [...opening, letter, ...(last.has(letter) ? ['EMC\n'] : [])];
  });
}

/**
 * Letters with spaces between them, and those along a curve, are each a text of their own, and a program that reads the page
 * takes their words apart. Puts them together in the first of these texts, and says which word they are; answers the
 * texts that change.
 */
export function joinSpacedWords(blocks: readonly TextBlock[]): Map<TextBlock, TextBlock> {
  const changed = new Map<TextBlock, TextBlock>();
  for (const line of linesOf(blocks)) {
    const letters = line.flatMap(lettersOf);
    const torn = wordsIn(letters).filter(isTorn);
    // Marks say already what their letters mean.
    if (torn.length === 0 || line.some(({ parts }) => parts.some((part) => typeof part === 'string')))
      continue;
    line.forEach((block, index) =>
      changed.set(block, { ...block, parts: index === 0 ? marked(letters, torn) : [] }),
    );
  }
  return changed;
}
