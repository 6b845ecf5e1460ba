import { expect, test } from 'vitest';
import { sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { openVault } from '../test-library.ts';

/** A font whose every glyph is made of ten times the one before it. */
function nestedFont(glyphs: number): Buffer {
  const parts = (glyph: number): number[] =>
    Array.from({ length: 10 }, (_, index) => [index < 9 ? 0x20 : 0, glyph - 1, 0]).flat();
  const empty = Array.from({ length: 5 }, () => 0);
  const records = Array.from({ length: glyphs }, (_, glyph) =>
    glyph ? [0xffff, 0, 0, 0, 0, ...parts(glyph)] : empty,
  );
  const places = [0, ...records.map((_, glyph) => records.slice(0, glyph + 1).flat().length)];
  const tables = {
    head: Array.from({ length: 27 }, () => 0),
    maxp: [0, 0, glyphs],
    loca: places,
    glyf: records.flat(),
  };
  const inWords = (words: number[]): Buffer => Buffer.from(Uint16Array.from(words).buffer).swap16();
  let start = 12 + 4 * 16;
  const entries = Object.entries(tables).map(([name, words]) => {
    const entry = Buffer.alloc(16);
    entry.write(name, 'latin1');
    entry.writeUInt32BE(start, 8);
    start += words.length * 2;
    return entry;
  });
  return Buffer.concat([inWords([1, 0, 4, 0, 0, 0]), ...entries, ...Object.values(tables).map(inWords)]);
}

test('a small font whose letters are made of millions of others is refused, added or in a package', async () => {
  const vault = openVault();
  const pack = (font: Buffer) => {
    const name = `assets/fonts/${'b'.repeat(64)}.ttf`;
    const fonts = { [`qtvFont${'a'.repeat(24)}`]: name };
    return samplePackage(sampleDocument([[]], { fonts }), [[name, font]]);
  };
  await expect(vault.addFont(nestedFont(8), 'ttf', 'Laughing')).rejects.toThrow('Laughing has letters');
  await expect(vault.importPackage(pack(nestedFont(8)))).rejects.toThrow('a font inside the package');
  expect([vault.listFonts(), vault.list()]).toEqual([[], []]);
  await vault.addFont(nestedFont(3), 'ttf', 'Accents');
  expect(vault.listFonts()).toHaveLength(1);
});
