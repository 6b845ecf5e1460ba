/*
 * Checks how a product's artwork and the questions put to its buyers become a share selection. One
 * made-up design serves both tests: the first lets the product decide, the second starts from a
 * selection that the seller made.
 */
import type { DesignDocument } from '@vantelle/design-format';
import type { ProductRecord } from '@vantelle/selling/products/product-record';
import { expect, test } from 'vitest';
import { cleanSelection } from './clean-selection.ts';
import { selectionFor } from './product-selection.ts';

const written = (id: string, text: string) => ({ type: 'textbox', id, text, fill: '#000000' });
const document = {
  variables: [
    { id: 'baby_name', label: 'Baby name', type: 'text', max_length: 30 },
    { id: 'first', label: 'First name', type: 'text', max_length: 20 },
    { id: 'last', label: 'Last name', type: 'text' },
    { id: 'pic', label: 'Photo', type: 'image', target_object_id: 'photo' },
    { id: 'other', label: 'Other', type: 'text' },
  ],
  pages: [
    {
      elements: [
        written('baby', 'Hello {{ baby_name }}'),
        { ...written('copy', 'Hello {{baby_name}}'), qtvFlowObjectId: 'baby' },
        written('both', '{{last}}, {{first}}'),
        written('rest', '{{other}}'),
        { type: 'image', id: 'photo', src: 'assets/p.jpg' },
        { type: 'group', id: 'group', objects: [written('inner', '{{last}}')] },
      ],
    },
  ],
} as unknown as DesignDocument;

const product = (artwork: object[], ...variableIds: string[]) =>
  ({ artwork, personalization: { mode: 'text', variableIds } }) as unknown as ProductRecord;
const front = { position: 'front', designId: 'one' };
/**
 * Page 2 comes first and the second entry names no page, which counts as page 1, so the pages
 * expected below are the sorted [0, 1].
 */
const sold = product([{ ...front, page: 2 }, front], 'pic', 'last', 'first', 'baby_name');

test('customers of a product change what its buyers are asked for', () => {
  const selection = selectionFor(sold, document, cleanSelection({ preset: 'flexible' }));
  expect(selection).toMatchObject({ schema: 'v3', preset: 'flexible', pages: [0, 1], shapes: [] });
  // “copy” is left out because it follows “baby”, “rest” because the product doesn't ask for its
  // variable, and “inner” because it sits in a group. “both” names last before first, yet label
  // and `fieldId` go by the order of the design's variables; as it holds two answers, it has no
  // `maxLength`.
  expect(selection.fields).toEqual([
    { elementId: 'baby', label: 'Baby name', fieldId: 'baby_name', maxLength: 30 },
    { elementId: 'both', label: 'First name + Last name', fieldId: 'first' },
  ]);
  expect(selection.slots).toEqual([{ elementId: 'photo', label: 'Photo', fieldId: 'pic' }]);
});

test('a choice of the seller’s own comes first', () => {
  const chosen = cleanSelection({ preset: 'full', fields: [{ elementId: 'rest', label: 'Rest' }] });
  expect(selectionFor(sold, document, chosen)).toEqual({ ...chosen, pages: [0, 1] });
  // Refused although the seller has chosen items, because the artwork is checked before the choice
  // is looked at.
  const two = product([front, { position: 'back', designId: 'two' }]);
  expect(() => selectionFor(two, document, chosen)).toThrow('whose artwork is one design');
});
