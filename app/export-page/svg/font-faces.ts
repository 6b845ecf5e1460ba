import { mirrored } from '@vantelle/canvas-engine/text-order/line-order';
import { isBoldWeight } from '@vantelle/design-format/fonts/bold-weight';
import type { Font } from 'fontkit';
import { type Cut, cutName } from './computer-fonts.ts';
import { COLOURED, lacksLetters, type PathCommand } from './glyph-outlines.ts';

/** A font file, and whether its letters are thickened or slanted on top of what they are. */
export interface Face extends Cut {
  font: Font;
}

/** The font files of texts that become shapes. */
export interface OutlineFonts {
  /** By family, and by the cuts of computers' families; null for a file that can't be read. */
  files: Map<string, Font | null>;
  /** How the browser draws signs that a family lacks. */
  lenders: Map<string, Face>;
  /** Gives a letter whose parts overlap one outline; without it, letters stay as their fonts have them. */
  unite?: (letter: PathCommand[]) => PathCommand[];
}

/** What letters are set in. */
export type SetIn = Cut & { family: string };

/** Letters that are written apart say that they are joined; they come from the same font. */
const JOINERS = /[\u200c\u200d]/g;

export const lenderKey = (style: SetIn, sign: string): string =>
  `${cutName(style.family, style)}\n${sign.replace(JOINERS, '')}`;

const isBoldFile = (font: Font): boolean => isBoldWeight(font['OS/2']?.usWeightClass);
const isItalicFile = (font: Font): boolean => !!font['OS/2']?.fsSelection.italic;

/** A file's letters in a cut that it isn't made for. Browsers neither thicken bold files nor slant italic ones. */
export const changedFace = (font: Font, cut: Cut): Face => ({
  font,
  isBold: cut.isBold && !isBoldFile(font),
  isItalic: cut.isItalic && !isItalicFile(font),
});

/** How a family draws letters in a cut, if it has them. */
export function faceIn(
  files: ReadonlyMap<string, Font | null>,
  style: SetIn,
  letters: string,
): Face | undefined {
  // The slanted file of a family may have fewer letters than the upright one.
  const own = files.get(cutName(style.family, style));
  if (own && !lacksLetters(own, letters)) return { font: own, isBold: false, isItalic: false };
  const font = files.get(style.family);
  return font && !lacksLetters(font, letters) ? changedFace(font, style) : undefined;
}

/** Signs that another font has in colours. */
const IN_COLOURS = new RegExp(`\\p{Emoji_Presentation}|${COLOURED}`, 'u');

const ownFace = ({ files }: OutlineFonts, letters: string, style: SetIn): Face | undefined =>
  IN_COLOURS.test(letters) ? undefined : faceIn(files, style, letters);

const lentFace = ({ lenders }: OutlineFonts, letter: string, style: SetIn): Face | undefined =>
  lenders.get(lenderKey(style, letter)) ?? lenders.get(lenderKey(style, mirrored(letter)));

/** How a letter is drawn: in its own font, or in the one that lends it. Undefined where no file holds it. */
export const faceFor = (fonts: OutlineFonts, letter: string, style: SetIn): Face | undefined =>
  ownFace(fonts, letter, style) ?? lentFace(fonts, letter, style);

/**
 * How the letters of a word may be drawn, likeliest first. Mostly, a font that lends a browser one of them lends it all
 * others that it has, too; but some signs come from the font that they come from when they stand alone.
 */
export function facesOf(
  fonts: OutlineFonts,
  letters: readonly string[],
  style: SetIn,
): (Face | undefined)[][] {
  const whole = ownFace(fonts, letters.join(''), style);
  if (whole) return [letters.map(() => whole)];
  const faces = letters.map((letter) => ownFace(fonts, letter, style));
  const alone = faces.map((face, at) => face ?? lentFace(fonts, letters[at]!, style));
  letters.forEach((_, first) => {
    const lent = faces[first] ? undefined : alone[first];
    if (!lent) return;
    letters.forEach((other, at) => {
      if (at === first || !(faces[at] || IN_COLOURS.test(other) || lacksLetters(lent.font, other)))
        faces[at] = lent;
    });
  });
  return faces.every((face, at) => face?.font === alone[at]?.font) ? [faces] : [faces, alone];
}
