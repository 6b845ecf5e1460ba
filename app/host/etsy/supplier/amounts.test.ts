/*
 * Pins which written cells count as a sure number of pieces and which give null.
 */
import { expect, test } from 'vitest';
import { quantityOf } from './amounts.ts';

test.each([
  ['10.0', 10],
  ['1,200', 1200],
  ['0', 0],
  ['1.000', null],
  ['-3', null],
  ['2.5', null],
  ['in stock', null],
  ['$5', null],
])('%s pieces are %s', (written, pieces) => expect(quantityOf(written)).toBe(pieces));
