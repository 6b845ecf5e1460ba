import { beforeEach, expect, test, vi } from 'vitest';
import { beside, clearOf, underOrOver } from './placement.ts';

const BOX = { width: 232, height: 248 };

beforeEach(() => {
  vi.stubGlobal('innerWidth', 1200);
  vi.stubGlobal('innerHeight', 900);
  return () => vi.unstubAllGlobals();
});

test.each([
  ['under', new DOMRect(300, 100, 28, 28), { x: 300, y: 134 }],
  ['over, near the bottom', new DOMRect(300, 772, 28, 28), { x: 300, y: 518 }],
  ['inside, at the right edge', new DOMRect(1180, 100, 20, 28), { x: 960, y: 134 }],
  ['at the bottom, when neither side has room', new DOMRect(300, 200, 28, 600), { x: 300, y: 644 }],
])('a box stands %s', (_, anchor, corner) => {
  expect(underOrOver(anchor, BOX, 'left')).toEqual(corner);
});

test.each([
  ['stays where it covers nothing', new DOMRect(0, 400, 200, 50), 300],
  ['goes to the nearer side', new DOMRect(320, 200, 100, 50), 426],
  ['goes to the other side for want of room', new DOMRect(320, 200, 700, 50), 82],
  ['stays where neither side has room', new DOMRect(100, 200, 1000, 50), 300],
])('a box %s', (_, kept, x) => {
  expect(clearOf({ x: 300, y: 100 }, BOX, kept)).toEqual({ x, y: 100 });
});

test('a box can line up with the right edge, or stand beside', () => {
  const anchor = new DOMRect(600, 400, 100, 28);
  expect(underOrOver(anchor, BOX, 'right')).toEqual({ x: 468, y: 434 });
  expect(beside(anchor, BOX)).toEqual({ x: 714, y: 290 });
});
