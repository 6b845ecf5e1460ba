import type { Font } from 'opentype.js';
import { expect, test } from 'vitest';
import { lacksLetters } from './glyph-outlines.ts';

test('Hebrew and Arabic never become outlines in the wrong order, even when the font has their letters', () => {
  const complete = { charToGlyph: () => ({ index: 7 }) } as unknown as Font;
  const texts = ['Office & co', 'שלום', 'Hi مرحبا'];
  expect(texts.map((text) => lacksLetters(complete, text))).toEqual([false, true, true]);
});
