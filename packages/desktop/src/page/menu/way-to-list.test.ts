/*
 * Checks which pointer moves from one starting point count as heading for an opened list.
 */
import { expect, test } from 'vitest';
import { headsFor } from './way-to-list.ts';

const RIGHT = { left: 200, right: 380, top: 100, bottom: 300 };
const LEFT = { left: -200, right: 0, top: 100, bottom: 300 };

// At x 120 a fifth of the way is done, so y may reach 110 + 190 * 0.2 + 10 = 158, and 150 passes.
test.each([
  ['down to its last row', RIGHT, [120, 150], true],
  ['straight across', RIGHT, [150, 110], true],
  ['down along the menu', RIGHT, [100, 140], false],
  ['steeply past its end', RIGHT, [110, 170], false],
  ['away from it', RIGHT, [80, 120], false],
  ['down to a list on the other side', LEFT, [80, 140], true],
])('a pointer that goes %s', (_way, list, [clientX = 0, clientY = 0], expected) => {
  expect(headsFor(list, { clientX: 100, clientY: 110 }, { clientX, clientY })).toBe(expected);
});
