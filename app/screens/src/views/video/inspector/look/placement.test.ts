/*
 * Checks the arithmetic behind aligning, resizing and turning a clip.
 */
import { expect, test } from 'vitest';
import { alignedTo, sized, turned } from './placement.ts';

test('a box comes to the edge that was asked for, and only moves that way', () => {
  const at = (edge: Parameters<typeof alignedTo>[1]) =>
    alignedTo({ width: 200, height: 100 }, edge, { width: 1080, height: 1920 });
  expect([at('right'), at('middle-y'), at('centre')]).toEqual([{ x: 880 }, { y: 910 }, { x: 440, y: 910 }]);
});

test('a typed side keeps the middle, and the proportions where they hold', () => {
  const box = { x: 100, y: 100, width: 300, height: 200 };
  expect(sized(box, { width: 150 }, true)).toEqual({ x: 175, y: 150, width: 150, height: 100 });
  // A height of 0 is raised to 1, and y becomes 100 + 199 / 2, rounded up to 200.
  expect(sized(box, { height: 0 }, false)).toEqual({ x: 100, y: 200, width: 300, height: 1 });
});

// `toBe` tells -0 from 0, so the last row also guards against a negative zero.
test.each([
  [270, -90],
  [-180, 180],
  [540, 180],
  [-360, 0],
])('%i degrees are kept as %i', (degrees, kept) => expect(turned(degrees)).toBe(kept));
