/*
 * Checks the names for several mockups, for accents, and for a name of which no letter or digit is
 * left.
 */
import { expect, test } from 'vitest';
import { mockupDesignName } from './design-names.ts';

test.each([
  [['Tote Bag', 'Mug', 'Cap'], 'mockup-tote-bag-and-2-more-2000x2000'],
  [['Café mug'], 'mockup-cafe-mug-2000x2000'],
  [['★'], 'mockup-mockup-2000x2000'],
])('%j makes %s', (names, expected) => {
  const mockups = names.map((name) => ({ name }));
  expect(mockupDesignName(mockups, { width: 2000, height: 2000 })).toBe(expected);
});
