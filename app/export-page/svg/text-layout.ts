import { util } from '@vantelle/canvas-engine/scene';
import { type Face, faceFor, type OutlineFonts } from './font-faces.ts';
import { layoutRun, type PathCommand, type Word, wordsOf } from './glyph-outlines.ts';
import { measuredWidth } from './measured-width.ts';
import type { RunStyle } from './run-style.ts';

/** Letters that one font file draws; without a face, none does. */
interface Part {
  face: Face | undefined;
  letters: string;
}

/** A word by the fonts that its letters come from, from left to right. */
function partsOf({ letters, isLeftward }: Word, style: RunStyle, fonts: OutlineFonts): Part[] {
  const face = faceFor(fonts, letters, style);
  if (face) return [{ face, letters }];
  const parts: Part[] = [];
  for (const letter of util.string.graphemeSplit(letters)) {
    const own = faceFor(fonts, letter, style);
    const last = parts.at(-1);
    if (last && last.face?.font === own?.font) last.letters += letter;
    else parts.push({ face: own, letters: letter });
  }
  return isLeftward ? parts.toReversed() : parts;
}

/** The outlines of a run's letters that come from one font file. */
export interface FaceOutline {
  face: Face;
  commands: PathCommand[];
}

/** Letters without an outline, and where they stand. */
export interface Sign {
  letters: string;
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
      else
        for (const { face, letters } of partsOf(word, style, fonts))
          if (face) this.#draw(face, letters, style.size, word.isLeftward);
          else this.#leaveRoom(letters, measuredWidth(letters, style.font));
  }

  #draw(face: Face, letters: string, size: number, isLeftward: boolean): void {
    const { commands, advance } = layoutRun(face.font, letters, this.advance, 0, size, isLeftward);
    this.advance += advance;
    const same = this.outlines.find((outline) => outline.face.font === face.font);
    if (same) same.commands.push(...commands);
    else this.outlines.push({ face, commands });
  }

  #leaveRoom(letters: string, width: number): void {
    this.signs.push({ letters, left: this.advance, width });
    this.advance += width;
  }
}
