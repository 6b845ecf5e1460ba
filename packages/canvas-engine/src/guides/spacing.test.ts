import { expect, test } from 'vitest';
import type { Box } from './alignment.ts';
import { spacing } from './spacing.ts';

/** Boxes of a row, each from its start to its end. */
const row = (...spans: [number, number][]): Box[] =>
  spans.map(([start, end]) => ({ left: start, top: 0, width: end - start, height: 40 }));

test.each([
  [
    'between two neighbours',
    [120, 220],
    [
      [0, 100],
      [246, 300],
    ],
    6,
    3,
  ],
  [
    'out of reach',
    [120, 220],
    [
      [0, 100],
      [247, 300],
    ],
    3,
    undefined,
  ],
  [
    'as far behind as the one before',
    [143, 193],
    [
      [0, 50],
      [70, 120],
    ],
    6,
    -3,
  ],
  [
    'as far before as the one behind',
    [28, 78],
    [
      [100, 150],
      [170, 200],
    ],
    6,
    2,
  ],
  [
    'touching boxes have no gap to repeat',
    [103, 150],
    [
      [0, 50],
      [50.5, 100],
    ],
    6,
    undefined,
  ],
  ['nothing beside it', [103, 150], [], 6, undefined],
] as [string, [number, number], [number, number][], number, number | undefined][])(
  'gaps come out equal: %s',
  (_case, moved, others, reach, way) => {
    expect(spacing(row(moved)[0]!, row(...others), 'x', reach)?.way).toBe(way);
  },
);

test('shows both gaps where the boxes face each other, and leaves out what stands in another row', () => {
  const [left, right] = row([0, 100], [246, 300]) as [Box, Box];
  const moved = { left: 120, top: 20, width: 100, height: 40 };
  const below = { left: 222, top: 60, width: 20, height: 40 };
  expect(spacing(moved, [left, right, below], 'x', 6)?.marks).toEqual([
    { x1: 100, y1: 30, x2: 123, y2: 30 },
    { x1: 223, y1: 30, x2: 246, y2: 30 },
  ]);
});
