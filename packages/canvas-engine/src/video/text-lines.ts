import type { TextClip } from '@vantelle/design-format/video/index';
import { partsOfName, partsOfWord, withHyphen } from '../text-order/line-breaks.ts';
import { directionBy } from '../text-order/line-order.ts';
import type { Context2D } from './host.ts';

/** A text without a place in a video. */
export type TextLook = Omit<TextClip, 'kind' | 'id' | 'start' | 'duration' | 'opacity'>;

export interface TextLine {
  text: string;
  /** Whether a paragraph ends with it. */
  last: boolean;
  /** Whether the next line goes on without a blank. */
  goesOn?: boolean;
  /** The side that its paragraph begins on: `rtl` on the right. */
  direction: 'ltr' | 'rtl';
}

/** What stands between the letters of a text, with thousandths of its size that a motion adds. */
export const letterSpacing = ({ letterSpacing: own, size }: TextLook, more = 0): string =>
  `${((own + more) / 1000) * size}px`;

/** Sets the canvas to write a text in a family of fonts. */
export function setFont(g: Context2D, text: TextLook, family: string): void {
  const name = family.replace(/["\\\n]/g, '');
  g.font = `${text.italic ? 'italic ' : ''}${text.weight} ${text.size}px "${name}", sans-serif`;
  g.textBaseline = 'alphabetic';
  g.textAlign = 'left';
  g.direction = 'ltr';
  g.fontKerning = 'normal';
  g.letterSpacing = letterSpacing(text);
  g.wordSpacing = '0px';
}

type Breaking = (word: string) => string[];

const partsOf: Breaking = (word) => partsOfName(word).flatMap(partsOfWord);

/** Where words broke when older texts were stored: not behind hyphens, and before that nowhere. */
const OLDER: readonly Breaking[] = [partsOfWord, (word) => [word]];

function wrapParagraph(g: Context2D, paragraph: string, width: number, partsOf: Breaking): TextLine[] {
  const direction = directionBy(Array.from(paragraph));
  const fits = (words: string): boolean => g.measureText(words).width <= width;
  const lines: TextLine[] = [];
  let line = '';
  for (const word of paragraph.split(/\s+/).filter(Boolean))
    for (const [at, part] of (fits(word) ? [word] : partsOf(word)).entries()) {
      const longer = line && !at ? `${line} ${part}` : line + part;
      const isFull = line !== '' && !fits(longer);
      if (isFull) lines.push({ text: withHyphen(line), last: false, goesOn: at > 0, direction });
      line = isFull ? part : longer;
    }
  return [...lines, { text: line, last: true, direction }];
}

/**
 * Breaks a text into lines between its words, as the font that is set on the canvas measures them. Double names, and what
 * scripts without blanks write in one go, break where they are too wide.
 */
export const wrapLines = (
  g: Context2D,
  text: string,
  width: number,
  breaking: Breaking = partsOf,
): TextLine[] => text.split('\n').flatMap((paragraph) => wrapParagraph(g, paragraph, width, breaking));

/**
 * The lines of a text in its box, which is as tall as its words were when they were written. What was stored while fewer
 * places broke lines keeps these.
 */
export function linesInBox(g: Context2D, look: TextLook, width: number, height: number): TextLine[] {
  const lines = wrapLines(g, look.text, width);
  const isWithin = ({ length }: TextLine[]) => (length - 0.5) * look.size * look.lineHeight <= height;
  if (isWithin(lines) || !lines.some(({ goesOn }) => goesOn)) return lines;
  const stored = OLDER.map((breaking) => wrapLines(g, look.text, width, breaking));
  return stored.find(isWithin) ?? lines;
}

/** The height that a text's words take at its width, in project pixels. */
export function textHeight(g: Context2D, text: TextLook, family: string): number {
  g.save();
  setFont(g, text, family);
  const { length } = wrapLines(g, text.text, text.width);
  g.restore();
  return length * text.size * text.lineHeight;
}

const SMALLEST = 12;

/** The largest size, up to its own, at which a text's words stay within its width and a height. */
export function fittingSize(g: Context2D, text: TextLook, family: string, height: number): number {
  const isWithin = (size: number): boolean => {
    setFont(g, { ...text, size }, family);
    const lines = wrapLines(g, text.text, text.width);
    const widest = Math.max(...lines.map((line) => g.measureText(line.text).width));
    // Boxes are whole pixels.
    return widest <= text.width + 1 && lines.length * size * text.lineHeight <= height + 1;
  };
  g.save();
  let [fits, tooLarge] = [Math.min(text.size, SMALLEST), Math.ceil(text.size)];
  if (isWithin(text.size)) fits = text.size;
  else
    while (tooLarge - fits > 1) {
      const size = Math.floor((fits + tooLarge) / 2);
      if (isWithin(size)) fits = size;
      else tooLarge = size;
    }
  g.restore();
  return fits;
}
