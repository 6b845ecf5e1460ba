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

/** How many lines a text takes in letters of this size. */
function linesIn(text: BuiltText, size: number, widthOf: WordWidth): number {
  const wide = (word: string): number =>
    (widthOf(text.fontFamily, word) + (word.length * text.charSpacing) / 1000) * size;
  const space = wide(' ');
  return text.text.split('\n').reduce((lines, paragraph) => {
    let end = 0;
    for (const word of paragraph.split(' ')) {
      const next = end + wide(word);
      if (end && next > text.width) lines += 1;
      end = (end && next > text.width ? wide(word) : next) + space;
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
    const fits = (size: number): boolean =>
      text.top + linesIn(text, size, widthOf) * size * text.lineHeight * LINE <= below + size * 0.2;
    if (linesIn(text, text.fontSize, widthOf) === text.text.split('\n').length) continue;
    let size = text.fontSize;
    while (!fits(size) && size > text.fontSize * SMALLEST) size *= STEP;
    if (fits(size)) text.fontSize = Math.round(size * 100) / 100;
  }
}
