import fs from 'node:fs';
import { create, type Font } from 'fontkit';
import { expect, test } from 'vitest';
import { wordWidths } from './word-width.ts';

const FONTS = 'content/assets/fonts/';
const files = fs.readdirSync(FONTS).filter((name) => name.endsWith('.ttf'));

test('words are as wide as their letters in every font that comes with the application', () => {
  const words = ['Congratulations', 'ÜBERMORGEN', '{{name}}'];
  for (const name of files) {
    const bytes = fs.readFileSync(FONTS + name);
    const font = create(bytes) as Font;
    const widthOf = wordWidths(bytes)!;
    for (const word of words) {
      const letters = font.glyphsForString(word).reduce((sum, { advanceWidth }) => sum + advanceWidth, 0);
      expect(widthOf(word), `${word} in ${name}`).toBeCloseTo(letters / font.unitsPerEm, 5);
    }
  }
});

test('a file that is cut off or no font at all has no widths', () => {
  const bytes = fs.readFileSync(FONTS + files[0]!);
  for (const length of [0, 10, 400]) expect(wordWidths(bytes.subarray(0, length))).toBeNull();
});
