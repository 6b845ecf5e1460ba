import { lettersOf, type TextReveal } from '@vantelle/design-format/video/index';
import { joinedLetters } from '../text-order/joined-letters.ts';
import { isLeftward, lineOrder } from '../text-order/line-order.ts';
import type { Context2D } from './host.ts';

/** How much of the letter at a place shows, from 0 to 1. */
export type Presence = (letter: number) => number;

/** The number of the word that each letter belongs to, or follows. */
function wordNumbers(letters: readonly string[]): number[] {
  let word = -1;
  return letters.map((letter, at) => {
    if (letter.trim() && !letters[at - 1]?.trim()) word++;
    return Math.max(0, word);
  });
}

/** How much of a text's letters a reveal shows; the text is its lines, joined by blanks. */
export function presence(text: string, { unit, shown, soft, partial }: TextReveal): Presence {
  const words = unit === 'letter' ? null : wordNumbers(lettersOf(text));
  return (letter) => {
    const place = words ? (words[letter] ?? 0) : letter;
    if (place === shown) return soft ? partial : 0;
    return place < shown ? 1 : 0;
  };
}

/** Letters of a line that are drawn in one go. */
export interface Piece {
  text: string;
  share: number;
  direction: 'ltr' | 'rtl';
  /** Its left edge, measured from the line's. */
  left: number;
  width: number;
}

/** The pieces from left to right, which is another order than that of reading in Hebrew and Arabic. */
function loosePieces(
  letters: readonly string[],
  present: Presence,
  base: Piece['direction'],
): Omit<Piece, 'left' | 'width'>[] {
  const order = lineOrder(letters, base);
  const pieces = [];
  for (let start = 0, end = 1; start < letters.length; start = end++) {
    const share = present(start);
    const depth = order?.depths[start];
    while (end < letters.length && present(end) === share && order?.depths[end] === depth) end++;
    const direction = order && isLeftward(order, start) ? ('rtl' as const) : ('ltr' as const);
    const place = order ? order.drawn.indexOf(start) : start;
    pieces.push({ text: joinedLetters(letters, start, end), share, direction, place });
  }
  return pieces.toSorted((one, other) => one.place - other.place);
}

/** A line in pieces that show alike, each at the place that it has in the whole line, which runs in a direction. */
export function piecesOf(
  g: Context2D,
  letters: readonly string[],
  present: Presence,
  base: Piece['direction'],
): Piece[] {
  let left = 0;
  return loosePieces(letters, present, base).map((piece) => {
    g.direction = piece.direction;
    const { width } = g.measureText(piece.text);
    left += width;
    return { ...piece, left: left - width, width };
  });
}
