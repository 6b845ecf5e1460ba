import { findTable, orNull } from '@vantelle/design-format/fonts/font-name';

/** A letter may be made of other glyphs, and those of others again: no alphabet needs so many for one. */
const MOST_PARTS = 1000;
/** More than all letters of a font have together. */
const MOST_IN_ALL = 1_000_000;

/** What a glyph tells of each of its parts: how long that record is, and whether another one follows. */
const [WIDE, SCALED, MORE, SCALED_APART, TURNED] = [0x01, 0x08, 0x20, 0x40, 0x80];

/** The glyphs that one is made of, from where its record begins. */
function partsAt(font: DataView, start: number): number[] {
  const parts: number[] = [];
  if (font.getInt16(start) >= 0) return parts;
  for (let at = start + 10, flags = MORE; flags & MORE && parts.length <= MOST_PARTS;) {
    flags = font.getUint16(at);
    parts.push(font.getUint16(at + 2));
    at += flags & WIDE ? 8 : 6;
    if (flags & SCALED) at += 2;
    else if (flags & SCALED_APART) at += 4;
    else if (flags & TURNED) at += 8;
  }
  return parts;
}

function hasEndlessGlyph(font: DataView): boolean {
  const [head, most, places, glyphs] = ['head', 'maxp', 'loca', 'glyf'].map((name) => findTable(font, name));
  if (!head || !most || !places || !glyphs) return false;
  const isLong = font.getInt16(head + 50) === 1;
  const placeOf = (glyph: number): number =>
    isLong ? font.getUint32(places + glyph * 4) : font.getUint16(places + glyph * 2) * 2;
  const counts = new Map<number, number>();
  let inAll = 0;
  const count = (glyph: number, depth: number): number => {
    const known = counts.get(glyph);
    if (known !== undefined) return known;
    // One that is made of itself never ends either.
    counts.set(glyph, Infinity);
    const start = placeOf(glyph);
    const parts = start === placeOf(glyph + 1) ? [] : partsAt(font, glyphs + start);
    inAll += parts.length;
    if (depth > MOST_PARTS || inAll > MOST_IN_ALL) return Infinity;
    const sum = parts.reduce((total, part) => total + count(part, depth + 1), 1);
    counts.set(glyph, sum);
    return sum;
  };
  for (let glyph = font.getUint16(most + 4) - 1; glyph >= 0; glyph--)
    if (count(glyph, 0) > MOST_PARTS) return true;
  return false;
}

/** Whether a letter of a font would keep the window busy for minutes: in a kilobyte it may be made of billions of others. */
export const isEndlessFont = (bytes: Uint8Array): boolean => orNull(bytes, hasEndlessGlyph) === true;
