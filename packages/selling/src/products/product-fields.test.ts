/*
 * Follows a seller's input to the stored product and back: typed fields are merged with a newer
 * record, and a catalogue choice is saved and then rebuilt from what the product holds.
 */
import { expect, test } from 'vitest';
import {
  applyProviderChoice,
  choiceProblem,
  chooseBase,
  choosePrinter,
  chooseVariants,
  createProduct,
  fieldsOf,
  followStored,
  newFulfillmentMapping,
  storedChoice,
} from './index.ts';

const product = {
  ...createProduct({ id: 'prod_000000_0000', name: 'Tee', category: 'tshirt', designId: 'one' }),
  fulfillment: [newFulfillmentMapping('printify')],
};

test('a saved change leaves the words that are still being typed', () => {
  const taken = fieldsOf(product);
  const typed = { ...taken, description: 'Soft cotton' };
  const stored = fieldsOf({ ...product, listing: { title: 'New title', description: 'Old', tags: ['tee'] } });
  // The description differs from `taken`, so it wins even over the stored "Old"; title and tags
  // were untouched and follow the store.
  expect(followStored(typed, taken, stored)).toMatchObject({
    title: 'New title',
    description: 'Soft cotton',
    tags: 'tee',
  });
});

test('a catalogue choice comes back from its product as it was made', () => {
  const base = { id: 5, title: 'Unisex Tee' };
  const printer = { id: 7, title: 'Print & Co' };
  const offered = ['S', 'M', 'L'].map((size, id) => ({ id: id + 1, options: { size }, placeholders: [] }));
  // The ids are given as 3, 1 but the variants come out as S, L, in the order of the offer.
  const choice = chooseVariants(choosePrinter(chooseBase(base), printer), offered, new Set([3, 1]));
  expect(choice.variants.map(({ options }) => options.size)).toEqual(['S', 'L']);
  const saved = applyProviderChoice(product, {
    metadata: { blueprintId: 5, printProviderId: 7 },
    variants: choice.variants,
  });
  const answers = { blueprints: [base], printProviders: [printer], variants: offered };
  expect(storedChoice(saved, answers)).toEqual(choice);
  // Without the catalogue's answers only the ids kept in the metadata come back; titles and
  // variants stay empty.
  expect(storedChoice(saved)).toMatchObject({ blueprintId: 5, baseTitle: '', variants: [] });
  // These share the options of size S and differ by id alone, so the limit counts chosen variants,
  // not distinct options.
  const many = Array.from({ length: 160 }, (_, id) => ({ ...offered[0]!, id }));
  expect(choiceProblem(chooseVariants(choice, many, new Set(many.map(({ id }) => id))))).toBe(
    'Those choices make 160 combinations; keep it to 100 or fewer.',
  );
});
