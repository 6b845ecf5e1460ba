import { mirrored } from '@vantelle/canvas-engine/text-order/line-order';
import type { Font } from 'fontkit';
import { type Cut, cutName } from './computer-fonts.ts';
import { COLOURED, lacksLetters } from './glyph-outlines.ts';

/** The font files of texts that become shapes. */
export interface OutlineFonts {
  /** By family, and by the cuts of computers' families; null for a file that can't be read. */
  files: Map<string, Font | null>;
  /** The family that lends a sign to another one, which lacks it. */
  lenders: Map<string, string>;
}

/** Letters that are written apart say that they are joined; they come from the same font. */
const JOINERS = /[\u200c\u200d]/g;

export const lenderKey = (family: string, sign: string): string => `${family}\n${sign.replace(JOINERS, '')}`;

/** A font file, and whether its letters are thickened or slanted on top of what they are. */
export interface Face extends Cut {
  font: Font;
}

/** From this weight on, a file's letters count as bold. */
const SEMIBOLD = 600;

const isBoldFile = (font: Font): boolean => (font['OS/2']?.usWeightClass ?? 0) >= SEMIBOLD;
const isItalicFile = (font: Font): boolean => !!font['OS/2']?.fsSelection.italic;

/** How a family draws letters in a cut, if it has them. Browsers neither thicken bold files nor slant italic ones. */
function faceIn({ files }: OutlineFonts, family: string, cut: Cut, letters: string): Face | undefined {
  // The slanted file of a family may have fewer letters than the upright one.
  const own = files.get(cutName(family, cut));
  if (own && !lacksLetters(own, letters)) return { font: own, isBold: false, isItalic: false };
  const font = files.get(family);
  if (!font || lacksLetters(font, letters)) return undefined;
  return {
    font,
    isBold: cut.isBold && !isBoldFile(font),
    isItalic: cut.isItalic && !isItalicFile(font),
  };
}

/** How letters are drawn: in their own font, or in the one that lends them. Undefined where no file holds them. */
export function faceFor(
  fonts: OutlineFonts,
  letters: string,
  style: Cut & { family: string },
): Face | undefined {
  const own = letters.includes(COLOURED) ? undefined : faceIn(fonts, style.family, style, letters);
  if (own) return own;
  const lender = [letters, mirrored(letters)]
    .map((sign) => fonts.lenders.get(lenderKey(style.family, sign)))
    .find((family) => family !== undefined);
  return lender === undefined ? undefined : faceIn(fonts, lender, style, letters);
}
