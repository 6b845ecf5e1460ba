import { expect, test } from 'vitest';
import { CARD_WORDS, mockupIsTrue, type PhotoFacts } from './photo-words.ts';

const card: PhotoFacts = {
  productType: 'instant_download',
  print: { width: 5, height: 7, unit: 'in' },
  pixels: { width: 1500, height: 2100 },
  pages: 3,
  files: ['homePdf', 'pngZip', 'svgZip', 'dxfZip', 'instructions'],
  questions: ['Name'],
};
const read = (kind: keyof typeof CARD_WORDS, more: Partial<PhotoFacts> = {}): string[] | undefined =>
  CARD_WORDS[kind]({ ...card, ...more })?.rows.map(({ strong = '', text }) =>
    `${strong} ${text}`.trim().replaceAll('\u00A0', ' '),
  );

test('Cards promise only the files that buyers get', () => {
  expect(read('included')).toEqual([
    'PDF · 5 × 7 in · 3 pages',
    'ZIP · 3 PNG pages at 300 DPI',
    'SVG, DXF in a ZIP',
    'PDF · printing instructions',
  ]);
  expect(read('included', { files: [] })).toEqual(['Your files']);
  expect(read('size')).toEqual(['5 × 7 in', 'Prints at 300 DPI']);
  expect(read('size', { files: ['homePdf'] })).toEqual(['5 × 7 in']);
  expect(read('instructions', { files: ['cutZip'] })).toBeUndefined();
  expect(read('instructions', { files: ['png'] })?.[0]).toBe('Open the picture');
  expect(read('instructions', { print: { width: 18, height: 24, unit: 'in' } })?.[0]).toBe(
    'Take the PDF to a print shop',
  );
  expect(read('digital', { files: ['cutZip'] })?.at(-1)).toBe('Open it in your own program');
});

test('A listing speaks of what its buyers are asked, and of nothing else that they would send', () => {
  expect(read('personalize')).toEqual(['Name']);
  expect(read('personalize', { questions: [] })).toBeUndefined();
  expect(read('digital', { productType: 'made_to_order', questions: [] })?.[0]).toBe('Order');
});

test.each([
  ['svg', ['svgZip'], false],
  ['svg', ['cutZip'], true],
  ['png', ['homePdf'], false],
  ['pdf', ['printPdf'], true],
  ['bundle', ['instructions'], false],
  ['desk', ['cutZip'], false],
  ['frame', [], true],
])('The template %s for buyers of %j: %s', (id, files, isTrue) => {
  expect(mockupIsTrue(id, { ...card, files })).toBe(isTrue);
});
