import { faceOf, type Letter } from './fonts.ts';

/** What a line of letters covers: x from where the pen starts, y from the base line downwards. */
export interface Ink {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** How a line is set: its font, its size, and the room between its letters in thousandths of the size. */
export interface Setting {
  font: string;
  size: number;
  track: number;
}

const NONE: Ink = { left: Infinity, right: -Infinity, top: Infinity, bottom: -Infinity };

const joined = (one: Ink, other: Ink): Ink => ({
  left: Math.min(one.left, other.left),
  right: Math.max(one.right, other.right),
  top: Math.min(one.top, other.top),
  bottom: Math.max(one.bottom, other.bottom),
});

/** Measures a line letter by letter, kerned, as the canvas sets it. */
export function inkOf(line: string, { font, size, track }: Setting): Ink {
  const face = faceOf(font);
  const scale = size / face.unitsPerEm;
  let [pen, ink] = [0, NONE];
  let before: Letter | undefined;
  for (const character of line) {
    const letter = face.letter(character);
    const { x1, x2, y1, y2 } = letter.box;
    if (before) pen += face.kerning(before, letter) * scale;
    if (x2 > x1 || y2 > y1)
      ink = joined(ink, {
        left: pen + x1 * scale,
        right: pen + x2 * scale,
        top: -y2 * scale,
        bottom: -y1 * scale,
      });
    pen += letter.advance * scale + (size * track) / 1000;
    before = letter;
  }
  return ink === NONE ? { left: 0, right: 0, top: 0, bottom: 0 } : ink;
}

/** Breaks a paragraph as a text box of this width does. A word that is wider stands alone. */
function wrapParagraph(paragraph: string, setting: Setting, width: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of paragraph.split(' ')) {
    const longer = line && `${line} ${word}`;
    if (longer && inkOf(longer, setting).right <= width) line = longer;
    else {
      if (line) lines.push(line);
      line = word;
    }
  }
  return [...lines, line];
}

/** The lines of a text in a box of this width. */
export const wrapLines = (text: string, setting: Setting, width: number): string[] =>
  text.split('\n').flatMap((paragraph) => wrapParagraph(paragraph, setting, width));
