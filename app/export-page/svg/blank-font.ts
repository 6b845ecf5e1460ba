import { writeFile } from '../true-type.ts';

/** Each table of the file: its bytes, and those of its numbers that aren't 0, by their places. */
const TABLES: Readonly<Record<string, readonly [bytes: number, numbers: Readonly<Record<number, number>>]>> =
  {
    // All characters, from 0 to 0x10ffff, have glyph 1.
    cmap: [40, { 2: 1, 4: 3, 6: 10, 10: 12, 12: 13, 18: 28, 26: 1, 32: 0x10, 34: 0xffff, 38: 1 }],
    glyf: [4, {}],
    head: [54, { 0: 1, 12: 0x5f0f, 14: 0x3cf5, 18: 1000 }],
    hhea: [36, { 0: 1, 34: 2 }],
    hmtx: [8, { 0: 2345, 4: 2345 }],
    loca: [6, {}],
    maxp: [32, { 0: 1, 4: 2, 14: 1 }],
    name: [6, { 4: 6 }],
    'OS/2': [78, { 4: 400, 6: 5 }],
    post: [32, { 0: 3 }],
  };

/** The family's name in lists of fonts. */
export const BLANK = 'PelluBlank';

let loading: Promise<unknown> | undefined;

/**
 * Lets texts be set in a font that has every character, as a blank of a width that no other font gives it. Behind
 * another family it stands for the signs that this one lacks, which the browser would take from anywhere.
 */
export const loadBlankFont = (): Promise<unknown> =>
  (loading ??= (async () => {
    const tables = Object.entries(TABLES).map(([name, [bytes, numbers]]) => {
      const table = new DataView(new ArrayBuffer(bytes));
      for (const [place, number] of Object.entries(numbers)) table.setUint16(Number(place), number);
      return [name, new Uint8Array(table.buffer)] as const;
    });
    const face = new FontFace(BLANK, await writeFile(new Map(tables)));
    document.fonts.add(await face.load());
  })());
