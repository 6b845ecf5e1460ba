/*
 * Starts from the right half of a picture and checks that place and size give way to each other.
 */
import { expect, test } from 'vitest';
import { withPercent } from './crop.ts';

test('a crop never leaves the picture', () => {
  const right = { x: 0.5, y: 0, width: 0.5, height: 1 };
  expect(withPercent(right, 'width', 80)).toMatchObject({ x: expect.closeTo(0.2), width: 0.8 });
  expect(withPercent(right, 'x', 99)).toMatchObject({ x: 0.95, width: expect.closeTo(0.05) });
  // Full width pushes x to 0, leaving no crop to store.
  expect(withPercent(right, 'width', 100)).toBeUndefined();
});
