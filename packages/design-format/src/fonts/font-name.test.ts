import { expect, test } from 'vitest';
import { readFontCharacters, readFontName } from './font-name.ts';

const u16 = (...values: number[]): number[] => values.flatMap((value) => [(value >> 8) & 0xff, value & 0xff]);
const u32 = (...values: number[]): number[] => values.flatMap((value) => u16(value >>> 16, value & 0xffff));

/** A font file with one table. */
function font(tag: string, table: number[]): Uint8Array {
  const record = [...Array.from(tag, (letter) => letter.charCodeAt(0)), ...u32(0, 28, table.length)];
  return new Uint8Array([...u32(0x10000), ...u16(1, 0, 0, 0), ...record, ...table]);
}

type NameRecord = [platform: number, encoding: number, nameId: number, name: string];

function named(...records: NameRecord[]): Uint8Array {
  const storage: number[] = [];
  const entries = records.flatMap(([platform, encoding, nameId, name]) => {
    const codes = Array.from(name, (letter) => letter.charCodeAt(0));
    const bytes = platform === 1 ? codes : u16(...codes);
    const entry = u16(platform, encoding, 0, nameId, bytes.length, storage.length);
    storage.push(...bytes);
    return entry;
  });
  return font('name', [...u16(0, records.length, 6 + entries.length), ...entries, ...storage]);
}

test.each<[string | null, NameRecord[]]>([
  [
    'Ünique Bold',
    [
      [3, 1, 1, 'Ünique'],
      [3, 10, 4, ' Ünique Bold '],
    ],
  ],
  [
    'Unique',
    [
      [3, 0, 4, 'Symbol'],
      [1, 0, 1, 'Unique'],
      [3, 1, 4, '  '],
    ],
  ],
  [
    'First',
    [
      [0, 3, 4, 'First'],
      [3, 1, 4, 'Second'],
    ],
  ],
  [null, [[3, 1, 2, 'Regular']]],
])('a font is named %s', (name, records) => {
  expect(readFontName(named(...records))).toBe(name);
});

type Subtable = [platform: number, encoding: number, table: number[]];

function mapped(...subtables: Subtable[]): Uint8Array {
  let start = 4 + subtables.length * 8;
  const records = subtables.flatMap(([platform, encoding, table]) => {
    const record = [...u16(platform, encoding), ...u32(start)];
    start += table.length;
    return record;
  });
  return font('cmap', [
    ...u16(0, subtables.length),
    ...records,
    ...subtables.flatMap(([, , table]) => table),
  ]);
}

const groups = (...ranges: [number, number][]): number[] => [
  ...u16(12, 0),
  ...u32(0, 0, ranges.length),
  ...ranges.flatMap(([first, last]) => u32(first, last, 1)),
];

/** Characters 65 to 67, the second without a glyph; 70, which its delta turns into glyph 0; the closing segment. */
const segments = [
  ...u16(4, 0, 0, 6, 0, 0, 0),
  ...u16(67, 70, 0xffff),
  ...u16(0),
  ...u16(65, 70, 0xffff),
  ...u16(1, 0x10000 - 70, 1),
  ...u16(6, 0, 0),
  ...u16(5, 0, 6),
];

test('a font lists each character that it draws once, in order', () => {
  expect(readFontCharacters(mapped([3, 1, segments]))).toEqual([65, 67]);
  const full = mapped(
    [3, 1, segments],
    [1, 0, groups([1, 2])],
    [3, 10, groups([70, 71], [65, 66], [66, 70])],
  );
  expect(readFontCharacters(full)).toEqual([65, 66, 67, 68, 69, 70, 71]);
  expect(readFontCharacters(mapped([0, 4, groups([0, 100_000])]))).toHaveLength(65_536);
});

test('a font of nothing but blank names is read in a moment', () => {
  const records = 5000;
  const length = 65_000;
  const entries = Array.from({ length: records }, () => u16(3, 1, 0, 4, length, 0)).flat();
  const blanks = Array.from({ length: length / 2 }, () => u16(32)).flat();
  expect(
    readFontName(font('name', [...u16(0, records, 6 + entries.length), ...entries, ...blanks])),
  ).toBeNull();
});

test('a font that repeats its characters without end is read in a moment', () => {
  const endless = groups(...Array.from({ length: 20_000 }, (): [number, number] => [0, 0xffff_ffff]));
  expect(readFontCharacters(mapped([0, 4, endless]))).toHaveLength(65_536);
});

test('a file that is no whole font has no name and no characters', () => {
  const files = [named([3, 1, 4, 'Unique']), mapped([3, 1, segments])];
  for (const file of files) {
    for (const cut of [0, 11, 30, file.length - 1]) {
      expect(readFontName(file.subarray(0, cut))).toBeNull();
      expect(readFontCharacters(file.subarray(0, cut))).toBeNull();
    }
  }
  expect(readFontName(files[1]!)).toBeNull();
  expect(readFontCharacters(files[0]!)).toBeNull();
  expect(readFontCharacters(mapped([1, 0, segments]))).toBeNull();
});
