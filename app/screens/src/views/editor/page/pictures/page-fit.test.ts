/*
 * Checks the sizes worked out for a 400×300 page, first with turned boxes and then with outlines
 * known only by a yes or no for each point.
 */
import { expect, test } from 'vitest';
import { timesForPage, timesToCover } from './page-fit.ts';

const page = { width: 400, height: 300 };
const square = { width: 100, height: 100, angle: 0 };

test.each([
  ['an upright box', {}, 3, 4],
  ['a box on its side', { width: 200, angle: 90 }, 1.5, 4],
  ['a box on its corner', { angle: 45 }, 3 / Math.SQRT2, 7 / Math.SQRT2],
])('%s is made as large as the page', (_name, more, fit, fill) => {
  const box = { ...square, ...more };
  expect(timesForPage(box, page, 'fit')).toBeCloseTo(fit, 4);
  expect(timesForPage(box, page, 'fill')).toBeCloseTo(fill, 4);
});

test('a triangle covers the page once it has its upper corners, and a ring never does', () => {
  const inTriangle = (x: number, y: number): boolean => Math.abs(y) <= 50 && 2 * Math.abs(x) <= y + 50;
  // The corner at (200, -150) asks for 400 ≤ -150 + 50 × times, so 11; the margin adds a little.
  const times = timesToCover(inTriangle, page, 4)!;
  expect([times >= 11, times < 11.1]).toEqual([true, true]);
  // Once it does, nothing is left to do.
  const nowInside = (x: number, y: number): boolean => inTriangle(x / times, y / times);
  expect(timesToCover(nowInside, page, 4 / times)).toBeCloseTo(1, 3);
  // Once the page's corners fit within radius 50, the middles of its long edges fall into the
  // hole.
  const inRing = (x: number, y: number): boolean => Math.hypot(x, y) < 50 && Math.hypot(x, y) > 30;
  expect(timesToCover(inRing, page, 4)).toBeNull();
});
