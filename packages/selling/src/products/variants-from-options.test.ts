import { expect, test } from 'vitest';
import { countCombinations, variantsFromLines, variantsFromOptions, type ProductVariant } from './index.ts';

const quantity = { name: 'Quantity', values: ['10', '30'] };
const paper = { name: 'Paper finish', values: ['Matte', 'Linen'] };
const size = (name: string) => ({ name, values: ['S', 'M'] });

/** The variants with prices that tell them apart: 100, 200, … */
const priced = (variants: ProductVariant[]) =>
  variants.map((variant, index) => ({ ...variant, priceMinor: (index + 1) * 100 }));
const prices = (variants: ProductVariant[]) => variants.map(({ priceMinor }) => priceMinor);

test('every combination is a variant, those of the first option together', () => {
  const variants = variantsFromOptions([quantity, paper]);
  expect(variants.map(({ options }) => options)).toEqual([
    { quantity: '10', paper_finish: 'Matte' },
    { quantity: '10', paper_finish: 'Linen' },
    { quantity: '30', paper_finish: 'Matte' },
    { quantity: '30', paper_finish: 'Linen' },
  ]);
  expect(variants[0]).toMatchObject({ enabled: true, priceMinor: 0 });
});

test.each([
  ['renamed', [size('Size'), paper], [size('Shirt size'), paper], [100, 200, 300, 400]],
  ['added', [quantity], [quantity, paper], [100, 0, 200, 0]],
  ['taken away', [quantity, paper], [quantity], [100, 300]],
  ['renamed while another is added', [size('Size')], [size('Größe'), paper], [100, 0, 200, 0]],
  ['named in other letters', [size('Размер')], [size('Размер'), paper], [100, 0, 200, 0]],
  ['moved', [quantity, paper], [paper, quantity], [100, 300, 200, 400]],
  [
    'added that has a value of one that went',
    [size('Size')],
    [
      { name: 'Size', values: ['M'] },
      { name: 'Sleeve', values: ['L', 'S'] },
    ],
    [200, 0],
  ],
  ['given another value', [quantity, { ...paper, values: ['Matte'] }], [quantity, paper], [100, 0, 200, 0]],
  ['given other values', [quantity], [{ ...quantity, values: ['30', '50'] }], [200, 0]],
])('prices stay with their variants when an option is %s', (_what, before, after, expected) => {
  const variants = priced(variantsFromOptions(before));
  const changed = variantsFromOptions(after, variants);
  expect(prices(changed)).toEqual(expected);
  expect(new Set(changed.map(({ id }) => id)).size).toBe(changed.length);
  for (const { id, priceMinor } of changed)
    expect([undefined, priceMinor]).toContain(variants.find((variant) => variant.id === id)?.priceMinor);
});

test('a key that was cut at a blank is still the same', () => {
  const stored = {
    id: 'var_1',
    options: { number_of_printed_invitations_: '10' },
    enabled: false,
    priceMinor: 5,
  };
  const [variant] = variantsFromOptions(
    [{ name: 'Number of printed invitations and cards', values: ['10'] }, paper],
    [stored],
  );
  expect(variant).toEqual({
    ...stored,
    options: { number_of_printed_invitations: '10', paper_finish: 'Matte' },
  });
});

test('options without a name, values or a name of their own give nothing', () => {
  const options = [{ name: ' ', values: ['1'] }, { name: 'Fit' }, size('Size'), size('size'), 'nonsense'];
  expect(variantsFromOptions(options)).toHaveLength(2);
  const [only, ...others] = variantsFromOptions([{ name: '', values: ['1'] }]);
  expect([only!.options, others]).toEqual([{}, []]);
  const many = ['A', 'B'].map((name) => ({ name, values: Array.from({ length: 30 }, (_, index) => index) }));
  expect(countCombinations(many)).toBe(900);
  expect(variantsFromOptions(many)).toHaveLength(100);
});

test('typed lines are variants that keep what they had', () => {
  const first = priced(variantsFromLines('5x7, set of 10\n\n  5X7,  set of 10\n5x7, set of 20'));
  expect(first.map(({ options }) => options.option)).toEqual(['5x7, set of 10', '5x7, set of 20']);
  expect(prices(variantsFromLines(['5x7, set of 20', 'Other'], first))).toEqual([200, 0]);
});
