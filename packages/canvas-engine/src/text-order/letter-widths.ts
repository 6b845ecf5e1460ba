import type { Letter } from '../lib/letter.ts';
import { cache, type FabricText, util } from '../scene.ts';
import { joinedLetters } from './joined-letters.ts';

type Style = ReturnType<FabricText['getCompleteStyleDeclaration']>;

/** What is asked of a text here. */
type Measured = Pick<
  FabricText,
  | 'getCompleteStyleDeclaration'
  | '_getFontDeclaration'
  | '_setTextStyles'
  | '_getWidthOfCharSpacing'
  | 'CACHE_FONT_SIZE'
>;

/** A letter of a curved text knows its neighbours. */
export const neighboursOf = (text: object): Letter['neighbours'] => (text as Partial<Letter>).neighbours;

let context: CanvasRenderingContext2D | undefined;

function measured(text: Measured, style: Style, letters: string): number {
  context ??= util.createCanvasElement().getContext('2d')!;
  // From left to right the browser forgets that a last letter is joined.
  context.direction = 'rtl';
  text._setTextStyles(context, style, true);
  return context.measureText(letters).width;
}

function widthOf(text: Measured, style: Style, letters: string): number {
  const widths = cache.getFontCache(style);
  const width = widths.get(letters) ?? measured(text, style, letters);
  widths.set(letters, width);
  return (width * style.fontSize) / text.CACHE_FONT_SIZE;
}

const isBlank = (letter = ' '): boolean => /^\s/.test(letter);

/**
 * How much room each letter takes in its line. Arabic letters look as their neighbours make them, and two may become one:
 * each takes what it adds to its word. `from` is the place of the first in the line that the text's styles count by.
 */
export function letterWidths(text: Measured, letters: readonly string[], line: number, from = 0): number[] {
  const spacing = text._getWidthOfCharSpacing();
  let [word, width, font] = [0, 0, ''];
  return letters.map((letter, at) => {
    const style = text.getCompleteStyleDeclaration(line, from + at);
    const ownFont = text._getFontDeclaration(style);
    const isFirst = isBlank(letter) || isBlank(letters[at - 1]) || font !== ownFont;
    if (isFirst || spacing) [word, width, font] = [at, 0, ownFont];
    const before = width;
    width = widthOf(text, style, joinedLetters(letters, word, at + 1, neighboursOf(text)));
    return Math.max(0, width - before) + spacing;
  });
}
