import { expect, test } from 'vitest';
import { stretchBetween } from '../../controls/lists/grid-stretch.ts';
import { cardAfterKey, gridShape } from './grid-shape.ts';

const FOUR = { columns: 4, height: 80, gap: 20 };

test.each([
  [756, 4],
  [1172, 6],
  [3572, 13],
  [100, 1],
])('a grid %i wide has %i columns', (width, columns) => {
  expect(gridShape(width, 'grid', false).columns).toBe(columns);
});

test.each([
  [0, 250, { first: 0, end: 12, above: 0, below: 2200 }],
  [-500, 50, { first: 0, end: 4, above: 0, below: 2400 }],
  [1150, 1350, { first: 44, end: 56, above: 1100, below: 1100 }],
  [2400, 3000, { first: 96, end: 98, above: 2400, below: 0 }],
  // The list has become shorter than where the window stands.
  [9000, 9900, { first: 96, end: 98, above: 2400, below: 0 }],
])('of 98 cards, those between %i and %i are drawn', (top, bottom, stretch) => {
  expect(stretchBetween(FOUR, 98, top, bottom)).toEqual(stretch);
});

test('an empty list draws nothing', () => {
  expect(stretchBetween(FOUR, 0, 0, 900)).toEqual({ first: 0, end: 0, above: 0, below: 0 });
});

test.each([
  ['ArrowRight', 3, 4],
  ['ArrowLeft', 0, 0],
  ['ArrowUp', 2, 2],
  ['ArrowDown', 5, 9],
  // The last row holds two cards.
  ['ArrowDown', 7, 9],
  ['ArrowDown', 8, 8],
  ['PageDown', 0, 8],
  ['PageUp', 9, 1],
  ['End', 0, 9],
  ['Home', 7, 0],
  ['Enter', 7, null],
])('%s leads from card %i of 10 to %s', (key, at, to) => {
  expect(cardAfterKey(key, at, 10, FOUR, 2)).toBe(to);
});
