import { expect, test } from 'vitest';
import { parsePageRange } from './page-range.ts';

test.each([
  ['', 4, [0, 1, 2, 3]],
  ['  ', 0, []],
  [undefined, 1, [0]],
  ['3, 1-2, 2', 5, [0, 1, 2]],
  ['5-3', 6, [2, 3, 4]],
  ['3 - 04', 6, [2, 3]],
  ['2–3, 5—6', 6, [1, 2, 4, 5]],
  ['0-2, 99', 6, [0, 1]],
  ['٣، ١-٢', 6, [0, 1, 2]],
  ['１、３', 6, [0, 2]],
  ['1-999999999999999999999999', 3, [0, 1, 2]],
])('%o of %d pages are %o', (range, count, pages) => {
  expect(parsePageRange(range, count)).toEqual(pages);
});

test.each([
  ['7 ', 'No pages in "7 ": the design has 4'],
  ['1,,2', '"" is not a page or a range like 2-4'],
  ['1, x ', '"x" is not a page or a range like 2-4'],
  ['1-2-3', '"1-2-3" is not a page or a range like 2-4'],
  ['-2', '"-2" is not a page or a range like 2-4'],
  ['2-', '"2-" is not a page or a range like 2-4'],
])('%o is refused', (range, message) => {
  expect(() => parsePageRange(range, 4)).toThrow(new Error(message));
});
