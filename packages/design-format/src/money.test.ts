import { expect, test } from 'vitest';
import { addOnPriceFromInput } from './add-on-price.ts';
import { parseMoneyMinor } from './money.ts';
import { amountText, currencyMark, moneyText } from './money-text.ts';
import type { Variable } from './types.ts';

test.each([
  ['24.99', 'USD', 2499],
  [' US$ 24.9', 'USD', 2490],
  ['24.', 'EUR', 2400],
  ['8,50', 'EUR', 850],
  ['8,5 €', 'EUR', 850],
  ['1299,00 zł', 'PLN', 129_900],
  ['2k', 'EUR', null],
  ['999999.99', 'EUR', 99_999_999],
  ['1000000', 'EUR', null],
  ['1,000', 'EUR', null],
  ['1.000', 'EUR', null],
  ['1’000', 'EUR', null],
  ['１,299', 'EUR', null],
  [',99', 'EUR', null],
  ['.5', 'EUR', null],
  ['-3', 'EUR', null],
  ['−3', 'EUR', null],
  ['€–3', 'EUR', null],
  ['+$3', 'USD', 300],
  ['2.555', 'EUR', null],
  ['2.555', 'KWD', 2555],
  ['300', 'JPY', 300],
  ['300.0', 'JPY', null],
  [undefined, 'USD', null],
])('%o in %s is %o', (typed, currency, minor) => {
  expect(parseMoneyMinor(typed, currency)).toBe(minor);
});

test.each([
  [129_900, 'USD', '1299.00', '$1,299.00'],
  [5, 'EUR', '0.05', '€0.05'],
  [-250, 'USD', '-2.50', '-$2.50'],
  [2499, 'HUF', '24.99', 'HUF 24.99'],
  [300, 'JPY', '300', '¥300'],
  [1299, 'KWD', '1.299', 'KWD 1.299'],
  [129_900, '', '1299.00', '1,299.00'],
])('%o minor units in %o are %o in a field and %o for reading', (minor, currency, field, shown) => {
  expect(amountText(minor, currency)).toBe(field);
  expect(moneyText(minor, currency)).toBe(shown);
  if (minor >= 0) expect(parseMoneyMinor(currencyMark(currency) + field, currency)).toBe(minor);
});

const question = (fields: Partial<Variable> = {}): Variable => ({
  id: 'name',
  label: 'Name',
  type: 'text',
  ...fields,
});
const onlyOptional = { error: 'Etsy allows an add-on price only on an optional text question.' };

test.each([
  [question(), '2.5', 'USD', { value: 2.5 }],
  [question(), ' ', 'USD', {}],
  [question({ add_on_price: 1.5 }), '0', 'USD', { value: null }],
  [question({ required: true }), '2', 'USD', onlyOptional],
  [question({ type: 'dropdown' }), '2', 'USD', onlyOptional],
  [question(), 'two', 'USD', { error: 'Type an amount like 2.50 — zero or more, with at most 2 decimals.' }],
  [question(), '1.5', 'JPY', { error: 'Type a whole amount, zero or more.' }],
])('the add-on price of %o typed as %o in %s is %o', (variable, typed, currency, expected) => {
  expect(addOnPriceFromInput(variable, typed, currency)).toEqual(expected);
});
