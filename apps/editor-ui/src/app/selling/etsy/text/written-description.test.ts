import { createDraft } from '@vantelle/design-format/listing/draft';
import { expect, test } from 'vitest';
import { writtenDescription } from './written-description.ts';

test.each([
  ['Invitation', 'An invitation, 5 × 7 in.'],
  ['Unicorn card', 'A unicorn card, 5 × 7 in.'],
])('the description of “%s” begins with “%s”', (product, begins) => {
  const draft = createDraft({ productType: 'physical', facts: { product } });
  const design = { name: '', inches: { width: 5, height: 7 }, pixels: { width: 1, height: 1 }, pages: 1 };
  expect(writtenDescription(draft, { ...design, refusal: null }, []).split('\n')[0]).toBe(begins);
});
