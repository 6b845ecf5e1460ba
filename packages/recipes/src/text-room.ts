import type { ElementRecord } from '@vantelle/design-format/types';
import type { WordWidth } from './element-setting.ts';
import { LINE } from './text-element.ts';

/** A text as it was built from a recipe. */
interface BuiltText extends ElementRecord {
  text: string;
  left: number;
  top: number;
  width: number;
  angle: number;
  fontFamily: string;
  fontSize: number;
  lineHeight: number;
  charSpacing: number;
}

/** More texts than anybody lays out by eye; comparing each with all others takes its time. */
const MOST_TEXTS = 300;

/** Letters get no smaller than this share of what the recipe says. */
const SMALLEST = 0.6;
const STEP = 0.96;

const isText = (element: ElementRecord): element is BuiltText =>
  element.type === 'textbox' && element.angle === 0;

/** How wide a word of a text is, in sizes of its letters. */
const widthIn =
  ({ fontFamily, charSpacing }: BuiltText, widthOf: WordWidth) =>
  (word: string): number =>
    widthOf(fontFamily, word) + (word.length * charSpacing) / 1000;

/** How many lines paragraphs take in letters of this size. */
function linesIn(paragraphs: readonly number[][], space: number, width: number, size: number): number {
  return paragraphs.reduce((lines, words) => {
    let end = 0;
    for (const word of words) {
      const next = end + word * size;
      if (end && next > width) lines += 1;
      end = (end && next > width ? word * size : next) + space * size;
    }
    return lines + 1;
  }, 0);
}

/** The top of the next text under this one; none counts as far below. */
const nextBelow = ({ left, top, width, fontSize }: BuiltText, texts: readonly BuiltText[]): number =>
  texts
    .filter((other) => other.left < left + width && left < other.left + other.width)
    .reduce((next, other) => (other.top > top + fontSize * 0.8 ? Math.min(next, other.top) : next), Infinity);

/**
 * Makes texts smaller that take more lines than their author thought and so run into the text below. Where that doesn't
 * help, they stay as they are.
 */
export function makeRoom(elements: readonly ElementRecord[], widthOf: WordWidth): void {
  const texts = elements.filter(isText);
  if (texts.length > MOST_TEXTS) return;
  for (const text of texts) {
    const below = nextBelow(text, texts);
    const wide = widthIn(text, widthOf);
    // Each is measured once, whatever sizes are tried: that takes longest.
    const paragraphs = text.text.split('\n').map((paragraph) => paragraph.split(' ').map(wide));
    const space = wide(' ');
    const lines = (size: number): number => linesIn(paragraphs, space, text.width, size);
    const fits = (size: number): boolean =>
      text.top + lines(size) * size * text.lineHeight * LINE <= below + size * 0.2;
    if (lines(text.fontSize) === paragraphs.length) continue;
    let size = text.fontSize;
    while (!fits(size) && size > text.fontSize * SMALLEST) size *= STEP;
    if (fits(size)) text.fontSize = Math.round(size * 100) / 100;
  }
}
