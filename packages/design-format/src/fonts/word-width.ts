import { chooseSubtable, findTable, orNull } from './font-name.ts';

/** How wide words are in a font file, in sizes of its letters; null when the file can't be read. */
export function wordWidths(bytes: Uint8Array): ((word: string) => number) | null {
  return orNull(bytes, (font) => {
    const [head, header, widths, map] = ['head', 'hhea', 'hmtx', 'cmap'].map((tag) => findTable(font, tag));
    const letters = map ? chooseSubtable(font, map) : null;
    if (!head || !header || !widths || !letters) return null;
    const last = font.getUint16(header + 34) - 1;
    const size = font.getUint16(head + 18);
    const glyphOf = font.getUint16(letters) === 12 ? glyphInGroups : glyphInSegments;
    const known = new Map<string, number>();
    const widthOf = (letter: string): number => {
      const found = known.get(letter);
      if (found !== undefined) return found;
      // A broken font has no width for some of its letters.
      const glyph = orNull(bytes, () => glyphOf(font, letters, letter.codePointAt(0)!)) ?? 0;
      const width = orNull(bytes, () => font.getUint16(widths + 4 * Math.min(glyph, last)) / size) ?? 0;
      known.set(letter, width);
      return width;
    };
    return (word) => Array.from(word).reduce((sum, letter) => sum + widthOf(letter), 0);
  });
}

/** The first of so many rising ends that isn't below a character. */
function firstNotBelow(code: number, count: number, endOf: (index: number) => number): number {
  let [from, to] = [0, count];
  while (from < to) {
    const middle = (from + to) >> 1;
    if (endOf(middle) < code) from = middle + 1;
    else to = middle;
  }
  return from;
}

function glyphInGroups(font: DataView, letters: number, code: number): number {
  const placeOf = (index: number): number => letters + 16 + 12 * index;
  const count = font.getUint32(letters + 12);
  const index = firstNotBelow(code, count, (group) => font.getUint32(placeOf(group) + 4));
  const first = index < count ? font.getUint32(placeOf(index)) : Infinity;
  return code < first ? 0 : font.getUint32(placeOf(index) + 8) + code - first;
}

function glyphInSegments(font: DataView, letters: number, code: number): number {
  const length = font.getUint16(letters + 6);
  const index = firstNotBelow(code, length / 2, (segment) => font.getUint16(letters + 14 + 2 * segment));
  if (index >= length / 2) return 0;
  const end = letters + 14 + 2 * index;
  const start = font.getUint16(end + length + 2);
  if (code < start) return 0;
  const offsetPlace = end + length * 3 + 2;
  const offset = font.getUint16(offsetPlace);
  const glyph = offset ? font.getUint16(offsetPlace + offset + 2 * (code - start)) : code;
  return glyph && (glyph + font.getInt16(end + length * 2 + 2)) & 0xffff;
}
