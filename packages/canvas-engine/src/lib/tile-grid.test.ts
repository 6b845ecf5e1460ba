/*
 * Checks where tile middles land around a repeated object, and that listing cells ends even when
 * spacing cancels the step.
 */
import { expect, test } from 'vitest';
import { cellsWithin, tileCentre, tileGrid } from './tile-grid.ts';

const CENTRE = { x: 300, y: 200 };
/**
 * The sides differ so that a 50% column shift shows its base: 50 from the width, 25 from the
 * height.
 */
const CELL = { width: 100, height: 50 };

test.each([
  { name: 'columns run to the left, rows upwards', cell: [1, 1], at: [200, 150] },
  { name: 'the other way', cell: [-1, -1], at: [400, 250] },
  { name: 'a gap', layout: { imagePatternHorizontalSpacing: 10 }, cell: [0, 1], at: [190, 200] },
  { name: 'odd rows shifted', layout: { imagePatternHorizontalOffset: 50 }, cell: [-1, 0], at: [250, 250] },
  { name: 'even rows not', layout: { imagePatternHorizontalOffset: 50 }, cell: [2, 0], at: [300, 100] },
  {
    name: 'odd columns shifted by a share of the width',
    layout: { imagePatternVerticalOffset: 50 },
    cell: [0, -1],
    at: [400, 150],
  },
  { name: 'turned', angle: 90, cell: [0, 1], at: [300, 100] },
  {
    name: 'unreadable spacing is none',
    layout: { imagePatternHorizontalSpacing: 'wide' as never },
    cell: [0, 1],
    at: [200, 200],
  },
])('places tiles: $name', ({ layout = {}, angle = 0, cell, at }) => {
  const { x, y } = tileCentre(tileGrid(CELL, layout, angle), CENTRE, {
    rowIndex: cell[0]!,
    colIndex: cell[1]!,
  });
  // The cosine of 90 degrees comes out near 6e-17, not 0, so exact comparison needs rounding
  // first.
  expect([x, y].map((value) => Math.round(value * 1e6) / 1e6)).toEqual(at);
});

test('a grid without steps still has an end', () => {
  // Steps of 0 and -100 are raised to 5% of the cell, 5 and 2.5, so 81 rows of 41 columns are
  // tried.
  const grid = tileGrid(CELL, { imagePatternHorizontalSpacing: -100, imagePatternVerticalSpacing: -300 }, 0);
  expect(cellsWithin(grid, 100).length).toBeLessThan(10_000);
});
