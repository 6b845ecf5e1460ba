import { expect, test } from 'vitest';
import {
  artworkMap,
  checkedType,
  colourCode,
  coloursOf,
  costsText,
  createProduct,
  groupVariants,
  instructionsFor,
  knownCosts,
  marginText,
  newFulfillmentMapping,
  normaliseProductType,
  OPTION_PRESETS,
  optionsOf,
  personalizationLine,
  plainDescription,
  presetFor,
  tagProblems,
  toggleValue,
  typeFormOf,
  typeFromForm,
  variantsFromOptions,
  type FulfillmentProvider,
  type TypeForm,
} from './index.ts';

const shirts = variantsFromOptions([
  { name: 'Size', values: ['S', 'M'] },
  { name: 'Color', values: ['White', 'Navy'] },
]);

test('variants give their options back, under names that lead to the same variants', () => {
  const options = optionsOf(shirts);
  expect(options).toEqual([
    { name: 'Size', values: ['S', 'M'] },
    { name: 'Color', values: ['White', 'Navy'] },
  ]);
  expect(variantsFromOptions(options, shirts)).toEqual(shirts);
  expect(presetFor(OPTION_PRESETS.tshirt, options[0]!.name)?.values).toContain('5XL');
});

test('variants are grouped by size and filtered by colour', () => {
  const titles = (...asked: Parameters<typeof groupVariants>) =>
    groupVariants(...asked).map(({ title, rows }) => [title, rows.length]);
  expect(coloursOf(shirts)).toEqual(['White', 'Navy']);
  expect(titles(shirts, 'Navy')).toEqual([
    ['Size S', 1],
    ['Size M', 1],
  ]);
  expect(titles(shirts, 'Pink')).toEqual([]);
});

test.each([
  ['Pack', ''],
  ['Pack size', ''],
  ['Shirt size', 'Size 10'],
])('variants by “%s” are listed under “%s”', (name, title) => {
  const [group] = groupVariants(variantsFromOptions([{ name, values: ['10'] }]), 'Navy');
  expect(group!.title).toBe(title);
});

test('ticked values stand in their preset’s order, the seller’s own behind them', () => {
  const preset = { name: 'Size', values: ['S', 'M', 'XL'] };
  const ticked = ['Kids', 'XL', 'S', 'Wide', 'M', 'Kids'].reduce(
    (option, value) => toggleValue(option, value, preset),
    { name: 'Size', values: [] as string[] },
  );
  expect(ticked.values).toEqual(['S', 'M', 'XL', 'Wide']);
});

test.each([
  ['Navy', true],
  ['Vintage Heather Navy', true],
  ['Heather (Sport) Grey', true],
  ['constructor', false],
  ['', false],
])('the colour %o has a code: %s', (name, isKnown) => {
  expect(colourCode(name) !== null).toBe(isKnown);
});

test.each<[FulfillmentProvider | null, number[], string]>([
  [null, [], 'Known once you choose who makes it'],
  ['manual', [], 'Not entered yet'],
  ['manual', [4, 5, 6], '3 of 4 entered'],
  ['manual', [4, 5, 6, 0], 'Entered for every variant'],
  ['printify', [], 'Known after it is created in Printify'],
])('costs of a product made by %s with %j known are told as %s', (maker, costs, text) => {
  const variantMappings = costs.map((costMinor, index) => ({ variantId: shirts[index]!.id, costMinor }));
  const product = {
    ...createProduct({ id: 'prod_000000_0000', name: '', category: 'tshirt', designId: 'one' }),
    variants: shirts,
    fulfillment: maker ? [{ ...newFulfillmentMapping(maker), variantMappings }] : [],
  };
  expect(costsText(product, knownCosts(product))).toBe(text);
});

test('a margin is told only when price and cost are known, and a loss as one', () => {
  expect(marginText(2499, 500, 'USD')).toEqual({ text: '$19.99', isLoss: false });
  expect(marginText(400, 500, 'USD')).toEqual({ text: '-$1.00', isLoss: true });
  expect([marginText(0, 500, 'USD').text, marginText(400, undefined, 'USD').text]).toEqual(['—', '—']);
});

test.each([
  [{ width: 1500, height: 2100 }, 'Same shape'],
  [{ width: 1000, height: 1380 }, 'Same shape'],
  [{ width: 1500, height: 2000 }, 'Different shape: the design needs resizing for this print area'],
])('a design of 750 × 1050 on an area of %j is told as %s', (size, note) => {
  const card = createProduct({
    id: 'prod_000000_0000',
    name: '',
    category: 'printed_invitation',
    designId: 'one',
  });
  const artwork = [...card.artwork, { position: 'back', designId: 'one', page: 2 }];
  const design = { name: 'Sunflower', width: 750, height: 1050, pageCount: 2 };
  const [front, back] = artworkMap({ ...card, artwork }, [{ position: 'front', ...size }], () => design);
  expect(front).toMatchObject({ note, design: 'Sunflower, page 1' });
  expect(back).toMatchObject({ isFine: false, note: 'No back print area on this product', area: '—' });
});

test.each([
  [' 5×7 card — linen ', '5x7 card linen'],
  ['—!', ''],
  ['Karton für\n\tGrüße', 'Karton für Grüße'],
  ['Hochzeitseinladungskarten', 'Hochzeitseinladungskarten'],
  ['x1y2z3x1y2z3x1y2z3x1y2z3x1y2', 'x1y2z3x1y2z3x1y2z3x1y2z 3x1y2'],
])('what is made is kept in plain words: %o', (typed, kept) => {
  expect(plainDescription(typed)).toBe(kept);
});

test('buyers are asked for the chosen fields, and long tags are named', () => {
  const fields = [
    { id: 'name', label: 'Honoree name', required: true },
    { id: 'date', label: 'Event date' },
  ];
  expect(instructionsFor(fields, ['date', 'name'])).toBe(
    'Please send: honoree name; event date (optional). We print exactly what you send.',
  );
  const asked = { mode: 'manual_instructions', variableIds: ['date', 'gone'] } as const;
  expect(personalizationLine({ ...asked, variableIds: [...asked.variableIds] }, fields)).toBe(
    'Manual — Event date, gone',
  );
  expect(tagProblems('party, , a tag of many letters, party')).toEqual([
    '“a tag of many letters” is longer than 20 characters.',
  ]);
});

test('a type comes out of its form as it went in, and all that is wrong with it is told at once', () => {
  const type = normaliseProductType({
    id: 'ptype_000000_0000',
    name: 'Bookmark',
    slots: [{ label: 'Лицо', required: true }],
    size: { width: 2, height: 5.5 },
    options: [{ name: 'Pack', values: ['5', '10'] }],
    personalization: [{ label: 'Paper', kind: 'choice', choices: ['Matte', 'Linen'] }],
  })!;
  const form = typeFormOf(type);
  const times = { createdAt: type.createdAt, modifiedAt: type.modifiedAt };
  expect(normaliseProductType({ ...typeFromForm(form, type.id), ...times })).toEqual(type);
  const problemsOf = (changed: Partial<TypeForm>): string[] =>
    checkedType({ ...typeFromForm({ ...form, ...changed }, type.id) }, []).problems;
  const size = 'Type a width and a height like 5.5, each at most 120 in.';
  expect(problemsOf({ name: '', height: '5,5' })).toEqual(['Give the product type a name.', size]);
  expect(problemsOf({ height: '', varies: true })).toEqual([]);
  expect(problemsOf({ width: '', height: '' })).toEqual([]);
});
