import { expect, test } from 'vitest';
import { PAGE_GRID, USUAL_GRID } from './page-grid.ts';

test('a stored grid keeps within its limits', () => {
  expect(PAGE_GRID.read({ divisions: 50, every: { cm: 0 } })).toEqual({ ...USUAL_GRID, divisions: 20 });
  expect(PAGE_GRID.read('none')).toEqual(USUAL_GRID);
});
