const FULL_NAME = 4;
const FAMILY_NAME = 1;

/** The full name that a font file gives itself, else its family name, or null when it can't be read. */
export function readFontName(bytes: Uint8Array): string | null {
  return orNull(bytes, (font) => {
    const table = findTable(font, 'name');
    if (table === null) return null;
    const names = readNames(font, table);
    return names.get(FULL_NAME) ?? names.get(FAMILY_NAME) ?? null;
  });
}

/** The characters that a font file draws, as ascending code points, or null when it can't be read. */
export function readFontCharacters(bytes: Uint8Array): number[] | null {
  return orNull(bytes, (font) => {
    const table = findTable(font, 'cmap');
    const subtable = table === null ? null : chooseSubtable(font, table);
    if (subtable === null) return null;
    const read = font.getUint16(subtable) === 12 ? readGroups : readSegments;
    return [...read(font, subtable)].sort((a, b) => a - b);
  });
}

/** What a reader finds, or null: every read past the end of a cut or odd file throws. */
export function orNull<Found>(bytes: Uint8Array, read: (font: DataView) => Found | null): Found | null {
  try {
    return read(new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength));
  } catch {
    return null;
  }
}

/** Where the first table of this name begins. */
export function findTable(font: DataView, wanted: string): number | null {
  const count = font.getUint16(4);
  for (let record = 12; record < 12 + count * 16; record += 16) {
    const tag = String.fromCharCode(...[0, 1, 2, 3].map((index) => font.getUint8(record + index)));
    if (tag === wanted) return font.getUint32(record + 8);
  }
  return null;
}

const isUnicode = (platform: number, encoding: number): boolean =>
  platform === 0 || (platform === 3 && (encoding === 1 || encoding === 10));

/** Far more than any font says of itself: a broken file may hold blank names without end. */
const MOST_NAME_BYTES = 100_000;

/** The first readable full name and family name, by their ids. */
function readNames(font: DataView, table: number): Map<number, string> {
  const names = new Map<number, string>();
  const storage = table + font.getUint16(table + 4);
  const end = table + 6 + font.getUint16(table + 2) * 12;
  let left = MOST_NAME_BYTES;
  for (let record = table + 6; record < end && left > 0; record += 12) {
    const id = font.getUint16(record + 6);
    if ((id !== FULL_NAME && id !== FAMILY_NAME) || names.has(id)) continue;
    const name = decodeName(font, record, storage).trim();
    if (name) names.set(id, name);
    left -= font.getUint16(record + 8);
  }
  return names;
}

/** The text of a name record; '' in an encoding that is not read. */
function decodeName(font: DataView, record: number, storage: number): string {
  const platform = font.getUint16(record);
  const encoding = font.getUint16(record + 2);
  const isRoman = platform === 1 && encoding === 0;
  if (!isRoman && !isUnicode(platform, encoding)) return '';
  const start = storage + font.getUint16(record + 10);
  const unit = isRoman ? 1 : 2;
  const codes = Array.from({ length: Math.floor(font.getUint16(record + 8) / unit) }, (_, index) =>
    isRoman ? font.getUint8(start + index) : font.getUint16(start + index * 2),
  );
  return codes.map((code) => String.fromCharCode(code)).join('');
}

/** The Unicode map of the whole repertoire when the font has one, else of its first part. */
export function chooseSubtable(font: DataView, table: number): number | null {
  const count = font.getUint16(table + 2);
  const subtables = Array.from({ length: count }, (_, index) => {
    const record = table + 4 + index * 8;
    const start = table + font.getUint32(record + 4);
    const format = font.getUint16(start);
    return { start, format, isUnicode: isUnicode(font.getUint16(record), font.getUint16(record + 2)) };
  }).filter((subtable) => subtable.isUnicode);
  const chosen = [12, 4]
    .map((format) => subtables.find((subtable) => subtable.format === format))
    .find(Boolean);
  return chosen?.start ?? null;
}

const MOST_CODES_IN_GROUP = 65_536;

/** As many characters as Unicode has room for: a broken file may name the same ones without end. */
const MOST_CODES = 0x110000;

/** Format 12: ranges of characters, all of them drawn. */
function readGroups(font: DataView, subtable: number): Set<number> {
  const codes = new Set<number>();
  const end = subtable + 16 + font.getUint32(subtable + 12) * 12;
  let left = MOST_CODES;
  for (let group = subtable + 16; group < end && left > 0; group += 12) {
    const first = font.getUint32(group);
    const last = Math.min(font.getUint32(group + 4), first + Math.min(left, MOST_CODES_IN_GROUP) - 1);
    for (let code = first; code <= last; code++) codes.add(code);
    left -= Math.max(0, last - first + 1);
  }
  return codes;
}

/** Format 4: ranges of characters, each drawn unless its glyph is 0. */
function readSegments(font: DataView, subtable: number): Set<number> {
  const codes = new Set<number>();
  const length = font.getUint16(subtable + 6);
  const ends = subtable + 14;
  let left = MOST_CODES;
  for (let at = 0; at < length; at += 2) {
    const start = font.getUint16(ends + length + 2 + at);
    const last = Math.min(font.getUint16(ends + at), 0xfffe);
    const delta = font.getInt16(ends + length * 2 + 2 + at);
    const offsetPlace = ends + length * 3 + 2 + at;
    const offset = font.getUint16(offsetPlace);
    for (let code = start; code <= last && left > 0; code++, left--) {
      const glyph = offset === 0 ? code : font.getUint16(offsetPlace + offset + 2 * (code - start));
      const isMissing = offset !== 0 && glyph === 0;
      if (!isMissing && ((glyph + delta) & 0xffff) !== 0) codes.add(code);
    }
  }
  return codes;
}
