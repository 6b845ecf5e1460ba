import { expect, test } from 'vitest';
import { cutTo, ratioOf } from './crop-ratio.ts';

const whole = { fullWidth: 4000, fullHeight: 3000, x: 0, y: 0, width: 4000, height: 3000 };

test('a cut is the largest of its proportions, from the middle of the whole picture, and known again', () => {
  const cut = cutTo(1, { ...whole, x: 900, width: 200, height: 100 });
  expect(cut).toEqual({ x: 500, y: 0, width: 3000, height: 3000 });
  expect(cutTo(null, { ...whole, ...cut })).toEqual({ x: 0, y: 0, width: 4000, height: 3000 });
  expect(ratioOf({ ...whole, ...cut })?.id).toBe('square');
  expect(ratioOf({ ...whole, width: 3999 })?.id).toBe('original');
  // A whole picture of 4 : 3 is "Whole", a smaller part of it with these proportions isn't.
  expect(ratioOf({ ...whole, width: 2000, height: 1500 })?.id).toBe('4-3');
  expect(ratioOf({ ...whole, width: 1000, height: 70 })).toBeNull();
});
