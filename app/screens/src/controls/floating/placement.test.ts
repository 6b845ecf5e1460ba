/*
 * Checks the corner arithmetic against a fixed window of 1200 by 900, with a gap of 6 and a margin
 * of 8.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { beside, underOrOver } from './placement.ts';

const BOX = { width: 232, height: 248 };

beforeEach(() => {
  vi.stubGlobal('innerWidth', 1200);
  vi.stubGlobal('innerHeight', 900);
  return () => vi.unstubAllGlobals();
});

// Near the bottom, 800 + 6 + 248 passes 892, so the box goes over: 772 - 6 - 248 = 518. With room
// on neither side, it is held at 900 - 248 - 8 = 644.
test.each([
  ['under', new DOMRect(300, 100, 28, 28), { x: 300, y: 134 }],
  ['over, near the bottom', new DOMRect(300, 772, 28, 28), { x: 300, y: 518 }],
  ['inside, at the right edge', new DOMRect(1180, 100, 20, 28), { x: 960, y: 134 }],
  ['at the bottom, when neither side has room', new DOMRect(300, 200, 28, 600), { x: 300, y: 644 }],
])('a box stands %s', (_, anchor, corner) => {
  expect(underOrOver(anchor, BOX, 'left')).toEqual(corner);
});

test('a box can line up with the right edge, or stand beside', () => {
  const anchor = new DOMRect(600, 400, 100, 28);
  expect(underOrOver(anchor, BOX, 'right')).toEqual({ x: 468, y: 434 });
  // 700 + 14 = 714, and 400 + (28 - 248) / 2 = 290.
  expect(beside(anchor, BOX)).toEqual({ x: 714, y: 290 });
});
