import { expect, test } from 'vitest';
import { alignShifts, centreShifts, gapShifts, type Box } from './alignment.ts';
import { inCase } from '@vantelle/design-format/words/text-case';
import { cleanLink } from '../texts/text-link.ts';

const row = (...spans: [left: number, width: number][]): Box[] =>
  spans.map(([left, width]) => ({ left, width, top: 0, height: 10 }));
const xs = (shifts: { x: number }[]): number[] => shifts.map(({ x }) => x);

test('boxes line up on an edge or on the middle of them all', () => {
  const boxes = row([10, 20], [50, 10], [90, 30]);
  expect(xs(alignShifts(boxes, 'right'))).toEqual([90, 60, 0]);
  expect(xs(alignShifts(boxes, 'center'))).toEqual([45, 10, -40]);
});

test('equal gaps and equal steps move what lies between the outer two', () => {
  expect(xs(gapShifts(row([0, 10], [100, 20], [15, 10]), 'horizontal'))).toEqual([0, 0, 35]);
  expect(xs(centreShifts(row([0, 10], [15, 10], [100, 20]), 'horizontal'))).toEqual([0, 37.5, 0]);
  expect(xs(gapShifts(row([0, 10], [100, 20]), 'horizontal'))).toEqual([0, 0]);
});

test.each([
  ['title', 'the QUICK brown-fox (jumps)', 'The Quick Brown-Fox (Jumps)'],
  ['title', "EMMA'S ‘big’ day", "Emma's ‘Big’ Day"],
  ['title', "rock 'n' roll", "Rock 'N' Roll"],
  ['upper', 'Straße', 'STRASSE'],
] as const)('%s case of %s', (mode, text, expected) => expect(inCase(text, mode)).toBe(expected));

test.each([
  ['  ', ''],
  ['anna@example.com', 'mailto:anna@example.com'],
  ['+49 (30) 123-456', 'tel:+4930123456'],
  ['example.com/a b', 'https://example.com/a%20b'],
  ['localhost', null],
  ['ftp://example.com', null],
  ['javascript:alert(1)', null],
])('the link typed as "%s"', (typed, kept) => expect(cleanLink(typed)).toBe(kept));
