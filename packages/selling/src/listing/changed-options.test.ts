import { expect, test } from 'vitest';
import { TypedRows } from './changed-options.ts';
import { normaliseOptions, type ItemOption } from './options.ts';

const sizes = { name: 'Size', values: ['S', 'L'] };
const paper = (...values: string[]): ItemOption => ({ name: 'Paper', values });
const priced = normaliseOptions(
  [sizes],
  [
    { values: ['S'], price: 12, quantity: 3, sku: 'S-1' },
    { values: ['L'], price: 39, enabled: false },
  ],
);

/** The prices after some edits, each made on what the last one has left. */
function pricesAfter(...edits: ItemOption[][]): (number | null)[][] {
  const typed = new TypedRows();
  let now = priced;
  return edits.map((options) => {
    now = typed.change(now, options);
    return now.rows.map(({ price }) => price);
  });
}

test('another option takes over what was typed for the first', () => {
  const { rows } = new TypedRows().change(priced, [sizes, paper('Matt', 'Silk')]);
  const small = { price: 12, quantity: 3, sku: 'S-1', enabled: true };
  const large = { price: 39, quantity: null, sku: '', enabled: false };
  expect(rows).toEqual([
    { values: ['S', 'Matt'], ...small },
    { values: ['S', 'Silk'], ...small },
    { values: ['L', 'Matt'], ...large },
    { values: ['L', 'Silk'], ...large },
  ]);
});

test.each([
  [
    'an option comes value by value, and goes',
    [[sizes, paper()], [sizes, paper('Matt')], [sizes, paper('Matt', 'Silk')], [sizes]],
    [
      [12, 39],
      [12, 39],
      [12, 12, 39, 39],
      [12, 39],
    ],
  ],
  [
    'a value goes and returns',
    [[{ name: 'Size', values: ['S'] }], [{ name: 'Size', values: ['XS', 'S'] }], [sizes]],
    [[12], [39, 12], [12, 39]],
  ],
  [
    'a value is written otherwise',
    [[{ name: 'Size', values: ['S'] }], [{ name: 'Size', values: ['S', 'Large'] }]],
    [[12], [12, 39]],
  ],
  ['an option is renamed', [[{ ...sizes, name: 'Format' }]], [[12, 39]]],
  ['a size is added', [[{ name: 'Size', values: ['S', 'M', 'L'] }]], [[12, null, 39]]],
])('prices stay where they belong when %s', (_what, edits, expected) => {
  expect(pricesAfter(...edits)).toEqual(expected);
});
