/*
 * Adds up the advance widths of a word's letters straight from the tables of a font file. Each
 * letter goes through the character map to a glyph and from there to its width; kerning and
 * ligatures don't count.
 */
import { chooseSubtable, findTable, orNull } from './font-name.ts';

/** How wide a word is in a font file, in sizes of its letters; null when the file can't be read. */
export function wordWidth(bytes: Uint8Array, word: string): number | null {
  return orNull(bytes, (font) => {
    const [head, header, widths, map] = ['head', 'hhea', 'hmtx', 'cmap'].map((tag) => findTable(font, tag));
    const letters = map ? chooseSubtable(font, map) : null;
    if (!head || !header || !widths || !letters) return null;
    // The last glyphs may share one width, so the table can end before the glyphs do: any later
    // glyph takes the last entry.
    const last = font.getUint16(header + 34) - 1;
    const widthOf = (letter: string): number =>
      font.getUint16(widths + 4 * Math.min(glyphOf(font, letters, letter.codePointAt(0)!), last));
    return Array.from(word, widthOf).reduce((sum, width) => sum + width, 0) / font.getUint16(head + 18);
  });
}

function glyphOf(font: DataView, letters: number, code: number): number {
  return font.getUint16(letters) === 12
    ? glyphInGroups(font, letters, code)
    : glyphInSegments(font, letters, code);
}

/**
 * Each group holds its first code, its last code and the first one's glyph. With 65, 90 and 36,
 * code 67 is glyph 36 + 67 - 65 = 38.
 */
function glyphInGroups(font: DataView, letters: number, code: number): number {
  const end = letters + 16 + font.getUint32(letters + 12) * 12;
  for (let group = letters + 16; group < end; group += 12) {
    const first = font.getUint32(group);
    if (code >= first && code <= font.getUint32(group + 4)) return font.getUint32(group + 8) + code - first;
  }
  return 0;
}

function glyphInSegments(font: DataView, letters: number, code: number): number {
  const length = font.getUint16(letters + 6);
  for (let end = letters + 14; end < letters + 14 + length; end += 2) {
    // The ends ascend, so the first one that isn't below the code belongs to the only segment that
    // can have it.
    if (font.getUint16(end) < code) continue;
    const start = font.getUint16(end + length + 2);
    if (code < start) return 0;
    const offsetPlace = end + length * 3 + 2;
    const offset = font.getUint16(offsetPlace);
    const glyph = offset ? font.getUint16(offsetPlace + offset + 2 * (code - start)) : code;
    // Glyph 0 means a missing letter and must stay 0, so it gets no delta. The sum wraps at 65536.
    return glyph && (glyph + font.getInt16(end + length * 2 + 2)) & 0xffff;
  }
  return 0;
}
