import { expect, test } from 'vitest';
import { DataTexts } from './data-texts.ts';

test('long data texts are kept once and come back whole', () => {
  const texts = new DataTexts();
  const page = JSON.stringify({ src: `data:image/png;base64,${'A'.repeat(3000)}`, small: 'data:,x' });
  const short = texts.shorten(page);
  expect(short.length).toBeLessThan(100);
  expect(texts.shorten(page)).toBe(short);
  expect(texts.restore(short)).toBe(page);
});
