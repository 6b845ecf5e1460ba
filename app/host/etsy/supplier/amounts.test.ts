import { expect, test } from 'vitest';
import { priceOf, quantityOf } from './amounts.ts';

test.each([
  ['$24.99', 24.99],
  ['24,99', 24.99],
  ['1,299', 1299],
  ['1.299', 1299],
  ['1,234.50', 1234.5],
  ['1.234,50 €', 1234.5],
  ['1 234,50 kr', 1234.5],
  ['CHF 1’234.50', 1234.5],
  ['12,34,567.8', 1_234_567.8],
  ['US$ 5', 5],
  ['0.125', 0.13],
  ['.5', 0.5],
  [19.999, 20],
])('%s is a price of %d', (written, price) => expect(priceOf(written)).toBe(price));

test.each([
  '-5',
  '−5',
  '1,234.567',
  '1.2.3',
  '1,23,4',
  '2 for 5.00',
  '5k',
  '10%',
  '12 - 15',
  '(5.00)',
  '24.',
  'free',
  '',
  -1,
  NaN,
  null,
])('Nobody guesses a price from %s', (written) => expect(priceOf(written)).toBeNull());

test.each([
  ['10.0', 10],
  ['1,200', 1200],
  ['0', 0],
  ['-3', null],
  ['2.5', null],
  ['in stock', null],
  ['$5', null],
])('%s pieces are %s', (written, pieces) => expect(quantityOf(written)).toBe(pieces));
