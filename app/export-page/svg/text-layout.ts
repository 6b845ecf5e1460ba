import { util } from '@vantelle/canvas-engine/scene';
import { joinedLetters } from '@vantelle/canvas-engine/text-order/joined-letters';
import { hasSquares } from '@vantelle/canvas-engine/text-order/line-breaks';
import { mirrored } from '@vantelle/canvas-engine/text-order/line-order';
import { type Face, facesOf, type OutlineFonts } from './font-faces.ts';
import { layoutRun, type PathCommand, type Setting, type Word, wordsOf } from './glyph-outlines.ts';
import { measuredWidth } from './measured-width.ts';
import type { RunStyle } from './run-style.ts';

/** How much thicker browsers make letters for which there is no bold file, in parts of their size. */
export const THICKER = 1 / 32;

/** Letters that one font file draws; without a face, none does. */
interface Part {
  face: Face | undefined;
  letters: string;
}

/** The letters of a word. A sign that only joins the first of them to one outside belongs to it. */
function lettersOf(word: string): string[] {
  const [, joiner = '', others = ''] = /^([\u200c\u200d]*)(.*)$/su.exec(word)!;
  const [first = '', ...more] = util.string.graphemeSplit(others);
  return [joiner + first, ...more];
}

/** Whether a browser may set two parts of a line closer than they are wide, as it does with signs that fill half of their square. */
const mayCloseUp = (before: string, next: string): boolean => hasSquares(before) || hasSquares(next);

/** How much closer to each other it draws them. */
const closerBy = (before: string, next: string, font: string): number =>
  mayCloseUp(before, next)
    ? measuredWidth(before, font) + measuredWidth(next, font) - measuredWidth(before + next, font)
    : 0;

/** A word by the fonts that its letters come from, and by what may be closed up, from left to right. */
function partsIn(
  letters: readonly string[],
  faces: readonly (Face | undefined)[],
  isLeftward: boolean,
): Part[] {
  const parts: Part[] = [];
  for (let start = 0, end = 1; start < letters.length; start = end++) {
    while (
      end < letters.length &&
      faces[end]?.font === faces[start]?.font &&
      !mayCloseUp(letters[end - 1]!, letters[end]!)
    )
      end++;
    parts.push({ face: faces[start], letters: joinedLetters(letters, start, end) });
  }
  return isLeftward ? parts.toReversed() : parts;
}

function widthOf(parts: readonly Part[], isLeftward: boolean, { size, font }: RunStyle): number {
  const widths = parts.map(({ face, letters }, at) => {
    const own = face
      ? layoutRun(face.font, letters, 0, 0, { size, isLeftward }).advance
      : measuredWidth(letters, font);
    return own - closerBy(parts[at - 1]?.letters ?? '', letters, font);
  });
  return widths.reduce((sum, width) => sum + width, 0);
}

/** The parts of a word. Where several fonts may lend its signs, its width on the canvas tells which of them do. */
function partsOf({ letters: word, isLeftward }: Word, style: RunStyle, fonts: OutlineFonts): Part[] {
  const letters = lettersOf(word);
  const ways = facesOf(fonts, letters, style).map((faces) => partsIn(letters, faces, isLeftward));
  if (ways.length === 1) return ways[0]!;
  const width = measuredWidth(word, style.font);
  const [nearest] = ways
    .map((parts) => ({ parts, off: Math.abs(widthOf(parts, isLeftward, style) - width) }))
    .toSorted((one, other) => one.off - other.off);
  return nearest!.parts;
}

/** The outlines of a run's letters that come from one font file. */
export interface FaceOutline {
  face: Face;
  commands: PathCommand[];
  /** The same as the browser fills them: thicker, where the file has no bold letters. */
  filled: PathCommand[];
}

/** Letters without an outline, and where they stand. */
export interface Sign {
  letters: string;
  isLeftward: boolean;
  left: number;
  width: number;
}

/** A run of text from its left edge on. */
export class TextLayout {
  advance = 0;
  readonly outlines: FaceOutline[] = [];
  readonly signs: Sign[] = [];

  constructor(text: string, style: RunStyle, fonts: OutlineFonts) {
    for (const word of wordsOf(fonts.files.get(style.family), text, style.direction))
      if (word.isBlank) this.advance += measuredWidth(word.letters, style.font);
      else this.#set(word, style, fonts);
  }

  #set(word: Word, style: RunStyle, fonts: OutlineFonts): void {
    const { isLeftward } = word;
    let before = '';
    for (const { face, letters } of partsOf(word, style, fonts)) {
      this.advance -= closerBy(before, letters, style.font);
      if (face) this.#draw(face, letters, { size: style.size, isLeftward, unite: fonts.unite });
      else this.#leaveRoom(letters, isLeftward, style);
      before = letters;
    }
  }

  #draw(face: Face, letters: string, setting: Setting): void {
    const layout = (thicker: number) =>
      layoutRun(face.font, letters, this.advance, 0, { ...setting, thicker });
    const { commands, advance } = layout(0);
    const filled = face.isBold ? layout((setting.size * THICKER) / 2).commands : commands;
    this.advance += advance;
    const same = this.outlines.find((outline) => outline.face.font === face.font);
    if (!same) return void this.outlines.push({ face, commands: [...commands], filled: [...filled] });
    same.commands.push(...commands);
    same.filled.push(...filled);
  }

  #leaveRoom(signs: string, isLeftward: boolean, { font }: RunStyle): void {
    // The browser turns brackets round by itself.
    const letters = isLeftward ? Array.from(signs, mirrored).join('') : signs;
    const width = measuredWidth(letters, font);
    this.signs.push({ letters, isLeftward, left: this.advance, width });
    this.advance += width;
  }
}
