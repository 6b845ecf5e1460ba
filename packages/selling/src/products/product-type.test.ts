import { describe, expect, it } from 'vitest';
import {
  BUILTIN_PRODUCT_TYPES,
  categoryForType,
  newProductTypeId,
  normaliseProductType,
  personalizationInstructions,
  productTypeProblems,
  productTypeSnapshot,
} from './index.ts';

const type = (fields: Record<string, unknown>) =>
  normaliseProductType({
    id: newProductTypeId(),
    name: 'Memorial Bookmark',
    slots: [{ label: 'Front', required: true }],
    ...fields,
  })!;
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

it('reads a type of the seller’s own and nothing of a provider', () => {
  const read = type({
    size: { width: 2, height: 6 },
    orientation: 'landscape',
    slots: [{ label: 'Front', required: true, blueprintId: 5 }, { label: 'Back' }, { position: 'front' }],
    options: [
      { name: 'Quantity', values: [25, 50, 50, ''] },
      { name: 'quantity', values: [1] },
      { name: 'Tassel' },
    ],
    personalization: [
      { label: 'Name of the loved one', required: true },
      { label: 'Paper', kind: 'choice', choices: ['Matte', 'Linen'] },
    ],
    token: 'secret',
  });
  expect(read).toMatchObject({
    orientation: 'portrait',
    options: [{ name: 'Quantity', values: ['25', '50'] }],
    fulfillment: ['later'],
  });
  expect(read).not.toHaveProperty('token');
  expect(read.slots).toEqual([
    { position: 'front', label: 'Front', required: true },
    { position: 'back', label: 'Back', required: false },
  ]);
  expect(read.personalization[0]!.id).toBe('name_of_the_loved_one');
  expect(personalizationInstructions(read.personalization)).toBe(
    'Please send: Name of the loved one (required); Paper (one of: Matte, Linen).',
  );
  expect(normaliseProductType(read)).toEqual(read);
  expect(productTypeSnapshot(read)).toEqual({ id: read.id, name: read.name, slots: read.slots });
});

it('keeps sides and questions in any script, each under a key of its own', () => {
  const names = ['Größe', 'Лицо', 'Спина'];
  const read = type({
    slots: names.map((label) => ({ label, position: label })),
    personalization: names.map((label) => ({ label })),
  });
  expect(read.slots.map(({ position }) => position)).toEqual(['grosse', 'side_2', 'side_3']);
  expect(read.personalization.map(({ id }) => id)).toEqual(['grosse', 'field_2', 'field_3']);
  expect(normaliseProductType(read)).toEqual(read);
});

it('reads no type without a name or with a built-in id', () => {
  expect(normaliseProductType({ id: newProductTypeId(), name: '   ' })).toBeNull();
  expect(normaliseProductType(BUILTIN_PRODUCT_TYPES[0])).toBeNull();
  expect(BUILTIN_PRODUCT_TYPES.map(categoryForType)).toEqual(['printed_invitation', 'tshirt']);
  expect(categoryForType(type({}))).toBe('custom');
});

it.each([
  [{ width: 10, height: 10, unit: 'cm' }, 'square'],
  [{ width: 0, height: 5 }, 'landscape'],
  [{ width: 130, height: 5 }, 'landscape'],
])('gives size %j the orientation %s', (size, orientation) => {
  expect(type({ size, orientation: 'landscape' }).orientation).toBe(orientation);
});

describe('productTypeProblems', () => {
  it.each([
    [{}, undefined],
    [{ slots: [] }, 'Say where the artwork goes — at least one side, such as Front.'],
    [{ slots: [{ label: 'Front' }] }, 'At least one side has to have artwork, or there is nothing to print.'],
    [
      { kind: 'digital', fulfillment: ['self'] },
      'A digital product is downloaded, so it is not made by you or a print partner.',
    ],
    [
      { options: ['A', 'B'].map((name) => ({ name, values: numbers(11) })) },
      'Those choices make 121 combinations; keep it to 100 or fewer.',
    ],
  ])('of %j is %s', (fields, problem) => {
    expect(productTypeProblems(type(fields))).toEqual(problem ? [problem] : []);
  });

  it('names the type whose name is taken, but not the type itself', () => {
    const taken = type({});
    expect(productTypeProblems(type({ name: 'memorial bookmark' }), [taken])).toEqual([
      'There is already a product type called “Memorial Bookmark”.',
    ]);
    expect(productTypeProblems(taken, [taken])).toEqual([]);
  });
});
