import { expect, test } from 'vitest';
import { type Box, sharedLines, stopsOf, wayToStop } from './alignment.ts';

const box = (left: number, top: number, width: number, height: number): Box => ({ left, top, width, height });
const PAGE = box(0, 0, 1000, 800);
const OTHER = box(300, 200, 100, 60);

test.each([
  ['its left edge to an edge', box(402, 400, 50, 50), 'x', -2],
  ['its right edge to an edge', box(247, 400, 50, 50), 'x', 3],
  ['its middle to a middle', box(323, 400, 50, 50), 'x', 2],
  ['the nearest of several', box(297, 400, 105, 50), 'x', 0.5],
  ['to the edge of the page', box(3, 400, 50, 50), 'x', -3],
  ['downwards', box(600, 258, 50, 50), 'y', 2],
  ['an edge never to a middle', box(348, 400, 30, 50), 'x', undefined],
  ['nothing in reach', box(405, 400, 50, 50), 'x', undefined],
  ['already in line', box(400, 400, 50, 50), 'x', 0],
] as const)('draws a box to what it nearly lines up with: %s', (_case, moved, axis, way) => {
  expect(wayToStop(moved, stopsOf([OTHER], PAGE, axis), axis, 4)).toBe(way);
});

test('shows a line that touches all that stand on it', () => {
  const stops = stopsOf([OTHER, box(300, 500, 20, 20)], PAGE, 'x');
  expect(sharedLines(box(300, 350, 50, 50), stops, 'x')).toEqual([{ at: 300, from: 200, to: 520 }]);
  expect(sharedLines(box(325, 350, 50, 50), stops, 'x')).toEqual([{ at: 350, from: 200, to: 400 }]);
});
