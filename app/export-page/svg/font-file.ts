import { create, type Font } from 'fontkit';

/** One of the fonts that a file can hold. */
export interface FontInFile {
  postscriptName: string;
  style: string;
}

const COLOURED: ReadonlySet<string> = new Set(['COLR', 'SBIX']);

/** Reads a font file. One of the computer's may hold a whole family, side by side or as one font that varies. */
export function readFontFile(bytes: ArrayBuffer, wanted?: FontInFile): Font {
  const file = create(new Uint8Array(bytes));
  const font = 'fonts' in file ? (file.getFont(wanted?.postscriptName ?? '') ?? file.fonts[0]!) : file;
  if (COLOURED.has(font.getGlyph(0).type)) throw new Error('Letters in several colours are pictures.');
  return wanted && font.namedVariations[wanted.style] ? font.getVariation(wanted.style) : font;
}
