import { expect, test } from 'vitest';
import type { PathCommand } from './glyph-outlines.ts';
import { thickerOutlines } from './thicker-outlines.ts';

const square = (from: number, to: number, isTurned = false): PathCommand[] => {
  const [second, last] = isTurned ? [from, to] : [to, from];
  const corners = [from, second, to, last].map((x, at) => ({ x, y: [from, last, to, second][at]! }));
  return [
    ...corners.map((corner, at) => ({ type: at ? ('L' as const) : ('M' as const), ...corner })),
    { type: 'Z' },
  ];
};

const placesOf = (commands: PathCommand[]) => commands.map(({ x, y }) => [x, y]);

test('a letter grows on all sides and its opening shrinks, whichever way round its font draws them', () => {
  const ring = [...square(0, 20), ...square(5, 15, true)];
  const turned = [...square(0, 20, true), ...square(5, 15)];
  const thick = [...square(-1, 21), ...square(6, 14, true)];
  expect(placesOf(thickerOutlines(ring, 1))).toEqual(placesOf(thick));
  expect(placesOf(thickerOutlines(turned, 1))).toEqual(placesOf([...square(-1, 21, true), ...square(6, 14)]));
});

test('parts of a letter that are drawn the other way round become thicker, too', () => {
  const parts = [...square(0, 20), ...square(30, 60, true)];
  const thick = [...square(-1, 21), ...square(29, 61, true)];
  expect(placesOf(thickerOutlines(parts, 1))).toEqual(placesOf(thick));
});
