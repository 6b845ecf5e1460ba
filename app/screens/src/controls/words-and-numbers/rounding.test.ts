import { expect, test } from 'vitest';
import { typedNumber } from './rounding.ts';

test.each([
  ['12', 'mm', 12],
  [' 12,5 mm ', 'mm', 12.5],
  ['1in', 'mm', 25.4],
  ['1"', 'cm', 2.54],
  ['5+3', 'px', 8],
  ['1 cm + 2 mm * 3 - 1', 'mm', 15],
  ['10/4', '', 2.5],
  ['-4', '', -4],
  ['50%', '%', 50],
  ['1in', 'px', null],
  ['5/0', '', null],
  ['5 3', '', null],
  ['3 of 5', '', null],
  ['wide', 'mm', null],
  ['', 'mm', null],
])('“%s” in a field of %s is %s', (text, unit, number) => {
  expect(typedNumber(text, unit)).toBe(number);
});
