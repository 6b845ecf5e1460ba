import { expect, test } from 'vitest';
import type { PrintSize } from '@vantelle/design-format/types';
import { buyerFileName } from './buyer-files.ts';
import { packFacts, packListing } from './pack-texts.ts';
import { CARD_WORDS } from './photo-words.ts';
import { buyersSize, oldSizeIn } from './printed-size.ts';

test.each<[width: number, height: number, unit: PrintSize['unit'], size: string, steps: string]>([
  [5, 7, 'in', '5 × 7 in', 'Open the PDF, Trim along the'],
  [8.5, 11, 'in', '8.5 × 11 in', 'Open the PDF'],
  [6.3, 5.2, 'in', '6.3 × 5.2 in', 'Open the PDF, Trim along the'],
  [5.83, 4.13, 'in', '148 × 105 mm', 'Open the PDF, Trim along the'],
  [8.27, 11.69, 'in', '210 × 297 mm', 'Open the PDF'],
  [21, 29.7, 'cm', '21 × 29.7 cm', 'Open the PDF'],
  [300, 420, 'mm', '300 × 420 mm', 'Take the PDF'],
])('Buyers of a design of %s × %s %s read “%s”: %s', (width, height, unit, size, steps) => {
  const print = buyersSize({ print: { width, height, unit } });
  const facts = { print, pixels: { width: 1, height: 1 }, pages: 1, files: ['homePdf'], questions: [] };
  const card = { ...facts, productType: 'instant_download' } as const;
  expect(CARD_WORDS.size(card)?.rows[0]?.text).toBe(size);
  const rows = CARD_WORDS.instructions(card)!.rows.map(({ text }) => text.split(' ', 3).join(' '));
  expect(rows.filter((text) => /^(Open|Trim|Take)/.test(text)).join(', ')).toBe(steps);
});

test('The words and files of a metric card are metric throughout', () => {
  const print = { width: 105, height: 148, unit: 'mm' } as const;
  const doc = { name: 'Karte', width: 413, height: 583, bleed_value: 3 / 25.4, print };
  const listing = packListing(packFacts(doc), [], 1);
  expect(listing).toContain('A6 card 105 × 148 mm — printable');
  expect(listing).toContain('A printable A6 card, 105 × 148 mm.');
  expect(listing).toContain('carries 3 mm of bleed');
  expect(listing).toContain('fit a sheet of 21 × 29.7 cm (A4)');
  expect(listing).toContain('\n  105x148mm a6 card\n');
  expect(listing).not.toMatch(/\d in\b/);
  expect(buyerFileName({ base: 'Karte', print, ext: 'pdf' })).toBe('Karte_105x148mm.pdf');
});

test.each([
  ['Invitation 5x7, Printable', '5x7'],
  ['Invitation 7 × 5', '7 × 5'],
  ['Frame for 5 × 7, and the 8.4X6', ''],
  ['5x7, card 15.2 x 21.3 cm', ''],
  ['Fits an 8x10 frame, 2 x 3 cards, 21x29,7', ''],
])('“%s” still names “%s” of a design that was 5 × 7 in, and is 6 × 8.4 in', (text, size) => {
  expect(oldSizeIn(text, '5 x 7', { width: 6, height: 8.4, unit: 'in' })).toBe(size);
});
