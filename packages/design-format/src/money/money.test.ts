/*
 * Checks reading and writing of money against tables of typed text. Reading yields one certain
 * amount in minor units, several amounts to ask about, or nothing, and the first tables take these
 * outcomes in turn. Later ones find a currency from its sign, write amounts and read them back,
 * and turn typed text into an add-on price.
 */
import { expect, test } from 'vitest';
import { addOnPriceFromInput } from './add-on-price.ts';
import { amountText, moneyText } from './money-text.ts';
import { namedCurrency, parseMoneyMinor, readMoney } from './read-money.ts';
import type { Variable } from '../types.ts';

// In JPY "1.250" is certain: as a fraction it would need rounding, so only 1250 remains. "2.555"
// in KWD is 2555, because a point before three digits parts the decimals there.
test.each([
  ['USD', 125_050, ['1250.5', '1,250.50', '$1,250.50', ' US$ 1250.50', '+1250.50', '1.250,50 USD']],
  [
    'EUR',
    125_050,
    ['1250,50', '1.250,50 €', '€ 1.250,50', '1 250,5 €', '1\u202f250,50\u00a0EUR', '1,250.50'],
  ],
  ['CHF', 125_000, ['CHF 1’250.–', "1'250.00", '1250.-', 'Fr. 1250', '1250.']],
  ['SEK', 125_000, ['1 250 kr', '1250:-', '1.250,00 kr', 'SEK 1,250.00']],
  ['INR', 12_345_650, ['₹1,23,456.50', 'Rs. 123456.5', '1,23,456.50']],
  ['JPY', 1250, ['1250', '¥1,250', '１，２５０円', '1.250', '1250.00']],
  ['BRL', 99, ['0,99', ',99', '.99', 'R$ 0,99']],
  ['KWD', 2555, ['2.555', 'KWD 2.555']],
])('Amounts in %s that are %d minor units', (currency, minor, ways) => {
  // The typed text stands in both arrays so that a failure shows which spelling broke.
  for (const typed of ways) expect([typed, readMoney(typed, currency).minor]).toEqual([typed, minor]);
});

// A single candidate is still asked about when it was rounded: 0.125 USD is 12.5 cents and becomes
// 13. The comma in "1,250" KWD keeps both readings, unlike a point.
test.each([
  ['1.250', 'EUR', [125, 125_000]],
  ['1,250', 'USD', [125, 125_000]],
  ['€4.333', 'EUR', [433, 433_300]],
  ['1,250', 'KWD', [1250, 1_250_000]],
  ['0.125', 'USD', [13]],
  ['19.9999', 'USD', [2000]],
])('Whether %s in %s is one of %o is asked', (typed, currency, mayBe) => {
  expect(readMoney(typed, currency)).toEqual({ minor: null, mayBe, foreign: '' });
});

test.each([
  ['€ 26.5', 'USD', '€'],
  ['26.50 CAD', 'USD', 'CAD'],
  ['US$ 26.50', 'CAD', 'US$'],
  ['26,50 kr', 'EUR', 'kr'],
])('%s names another currency than %s', (typed, currency, foreign) => {
  expect(readMoney(typed, currency)).toEqual({ minor: null, mayBe: [2650], foreign });
  // With no currency given, any known sign counts as its own, so the same text becomes certain.
  expect(readMoney(typed, '').minor).toBe(2650);
});

// A minus, a second number, an unknown word, wrong grouping or more than ten digits each leave no
// candidate at all.
test.each([
  ...['2k', '-3', '−3', '€–3', '(5.00)', '10%', '2 for 5.00', '12 - 15', '1.2.3', '1,23,4', 'free', '.', ' '],
  ...['24.99.', '12345678901', undefined],
])('Nobody guesses an amount from %o', (typed) => {
  expect(readMoney(typed, 'USD')).toEqual({ minor: null, mayBe: [], foreign: '' });
});

// Several currencies share "kr"; SEK wins because it is tried before the full list of codes.
test.each([
  ['25 €', 'EUR'],
  ['$25', 'USD'],
  ['CA$ 25', 'CAD'],
  ['A$25', 'AUD'],
  ['£2.50', 'GBP'],
  ['25 kr', 'SEK'],
  ['25 zł', 'PLN'],
  ['Fr. 25.–', 'CHF'],
  ['25 nok', 'NOK'],
  ['25', ''],
  ['25 pieces', ''],
])('The money that %s names is “%s”', (typed, currency) => {
  expect(namedCurrency(typed)).toBe(currency);
});

test('Money without decimals is never rounded', () => {
  expect(readMoney('1250.50', 'JPY')).toEqual({ minor: null, mayBe: [], foreign: '' });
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
  // Negative amounts are left out because the reader accepts no minus, so "-2.50" can't come back.
  if (minor >= 0) for (const text of [field, shown]) expect(parseMoneyMinor(text, currency)).toBe(minor);
});

/**
 * The defaults make an optional text question, the one kind that may have a price; each row
 * overrides only what it tests.
 */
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
