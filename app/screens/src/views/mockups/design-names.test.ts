import { expect, test } from 'vitest';
import { mockupDesignName } from './design-names.ts';

test.each([
  [['Tote Bag', 'Mug', 'Cap'], 'Tote Bag and 2 more, mockup 2000 × 2000'],
  [['結婚式 (1)'], '結婚式 (1), mockup 2000 × 2000'],
])('%j makes %s', (names, expected) => {
  const mockups = names.map((name) => ({ name }));
  expect(mockupDesignName(mockups, { width: 2000, height: 2000 })).toBe(expected);
});
