import { expect, test } from 'vitest';
import { PAPER_SIZES, type Paper } from './print.ts';
import { planSheet, type SheetOptions, type SheetPlan } from './sheet-plan.ts';

const [LETTER, , , A4] = PAPER_SIZES as [Paper, Paper, Paper, Paper];
const MARKED = { bleed: 0.125, marks: 0.25 };

/** The plan in a few words: columns × rows, turned or not, and the centres of the first row and of the first column. */
function inWords(plan: SheetPlan | null): string {
  if (!plan) return 'no room';
  const { columns, rows, rotated, centres } = plan;
  expect(centres).toHaveLength(columns * rows);
  const places = (from: number[]): string => from.map((at) => Number(at.toFixed(3))).join(' ');
  const across = places(centres.slice(0, columns).map(({ x }) => x));
  const down = places(centres.filter((_, index) => index % columns === 0).map(({ y }) => y));
  return `${columns}×${rows}${rotated ? ' turned' : ''} at ${across} / ${down}`;
}

test.each<[number, number, Paper, SheetOptions, string]>([
  [5, 7, LETTER, {}, '1×1 at 4.25 / 5.5'],
  [10, 8, LETTER, {}, '1×1 turned at 4.25 / 5.5'],
  [10, 12, LETTER, MARKED, 'no room'],
  [8.5, 11, LETTER, {}, '1×1 at 4.25 / 5.5'],
  [8.5, 11, LETTER, { marks: 0.25 }, 'no room'],
  [8.27, 11.69, A4, {}, '1×1 at 4.134 / 5.846'],
  // Edge to edge.
  [4.25, 5.5, LETTER, { multiple: true }, '2×2 at 2.125 6.375 / 2.75 8.25'],
  // They touch in the middle.
  [2.6, 3.8, A4, { multiple: true }, '3×3 at 1.534 4.134 6.734 / 2.046 5.846 9.646'],
  // Labels lie as on the sheets that are bought, also when the design stands upright or its size was rounded.
  [
    63.5 / 25.4,
    33.9 / 25.4,
    A4,
    { multiple: true },
    '3×8 at 1.534 4.134 6.734 / 1.175 2.51 3.844 5.179 6.514 7.848 9.183 10.518',
  ],
  [2.63, 1, LETTER, { multiple: true }, '3×10 at 1.5 4.25 7 / 1 2 3 4 5 6 7 8 9 10'],
  [1.33, 4, LETTER, { multiple: true }, '2×7 turned at 2.156 6.344 / 1.5 2.833 4.167 5.5 6.833 8.167 9.5'],
  [2.625, 1, LETTER, {}, '1×1 at 4.25 / 5.5'],
  // More copies when turned.
  [5, 7, LETTER, { multiple: true }, '1×2 turned at 4.25 / 3 8'],
  // What is cut has even gaps, those at the edges too.
  [2.75, 2.75, LETTER, { bleed: 0.125, multiple: true }, '2×3 at 2.333 6.167 / 2 5.5 9'],
  // The marks need their margin at the edges; between the copies there is less room.
  [2.3, 3, LETTER, { ...MARKED, multiple: true }, '3×3 at 1.525 4.25 6.975 / 1.938 5.5 9.063'],
  [0.001, 0.001, LETTER, { multiple: true }, expect.stringMatching(/^100×100 /) as unknown as string],
])('%d × %d in on %o with %o', (width, height, paper, options, expected) => {
  expect(inWords(planSheet({ width, height }, paper, options))).toEqual(expected);
});

test('without a paper the sheet is made to measure for one copy and its marks', () => {
  expect(planSheet({ width: 5, height: 7 }, null, { ...MARKED, multiple: true })).toEqual({
    sheet: { width: 5.75, height: 7.75 },
    cell: { width: 5.25, height: 7.25 },
    centres: [{ x: 2.875, y: 3.875 }],
    rotated: false,
    columns: 1,
    rows: 1,
  });
});

test('copies never overlap and their marks stay on the sheet', () => {
  for (const paper of PAPER_SIZES) {
    for (let side = 0.7; side < 8; side += 0.37) {
      const plan = planSheet({ width: side, height: side * 1.3 }, paper, { ...MARKED, multiple: true });
      if (!plan) continue;
      const { cell, rotated, centres, columns } = plan;
      const [across, down] = rotated ? [cell.height, cell.width] : [cell.width, cell.height];
      const first = centres[0]!;
      const right = centres[1];
      const below = centres[columns];
      if (columns > 1) expect(right!.x - first.x).toBeGreaterThanOrEqual(across);
      if (below) expect(below.y - first.y).toBeGreaterThanOrEqual(down);
      expect(first.x - across / 2).toBeGreaterThan(0.24);
      expect(first.y - down / 2).toBeGreaterThan(0.24);
    }
  }
});
