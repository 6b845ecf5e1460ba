import { type FabricText, type GraphemeBBox, util } from '../scene.ts';
import { joinedLetters } from './joined-letters.ts';
import { neighboursOf } from './letter-widths.ts';
import { directionOf, isLeftward, isOrderedAlone, type LineOrder } from './line-order.ts';

/** Letters of a line that are drawn in one go. */
export interface Piece {
  /** Its first letter, by its place in the line. */
  start: number;
  letters: string;
  isLeftward: boolean;
  /** Its left edge, measured from the line's. */
  left: number;
  width: number;
  /** The box of its first letter, which has a place of its own along a path. */
  box: GraphemeBBox;
}

/** Whether a line can be drawn in one go: then the browser puts its letters in order by itself. */
const isPlain = (text: FabricText, line: number): boolean =>
  !text.charSpacing &&
  !text.path &&
  !neighboursOf(text) &&
  !text.textAlign.includes('justify') &&
  text.isEmptyStyles(line) &&
  isOrderedAlone(text, line);

/** Whether the scene library can draw a line: it has one direction for all lines of a text. */
export const isWhole = (text: FabricText, line: number): boolean =>
  directionOf(text, line) === text.direction && isPlain(text, line);

/** Whether the letter after this one looks otherwise. */
function styleEnds(text: FabricText, line: number, at: number): boolean {
  const [style, next] = [at, at + 1].map((index) => text.getCompleteStyleDeclaration(line, index));
  return util.hasStyleChanged(style!, next!, true);
}

/** The pieces of a line, in the order of reading. */
export function piecesOf(text: FabricText, line: number, order: LineOrder): Piece[] {
  const letters = text._textLines[line]!;
  const boxes = text.__charBounds[line]!;
  if (isPlain(text, line)) {
    const isLeftward = directionOf(text, line) === 'rtl';
    const width = text.getLineWidth(line);
    return [{ start: 0, letters: letters.join(''), isLeftward, left: 0, width, box: boxes[0]! }];
  }
  const isLoose = !!text.charSpacing || !!text.path;
  const isWidened = (at: number) => text.textAlign.includes('justify') && /\s/.test(letters[at]!);
  const ends = (at: number) =>
    isLoose ||
    order.depths[at] !== order.depths[at + 1] ||
    isWidened(at) ||
    isWidened(at + 1) ||
    styleEnds(text, line, at);
  const pieces: Piece[] = [];
  for (let start = 0, end = 1; start < letters.length; start = end++) {
    while (end < letters.length && !ends(end - 1)) end++;
    const own = boxes.slice(start, end);
    pieces.push({
      start,
      letters: joinedLetters(letters, start, end, neighboursOf(text)),
      isLeftward: isLeftward(order, start),
      left: Math.min(...own.map(({ left }) => left)),
      width: own.reduce((sum, { width }) => sum + width, 0),
      box: own[0]!,
    });
  }
  return pieces;
}
