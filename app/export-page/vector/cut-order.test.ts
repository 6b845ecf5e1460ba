import { expect, test } from 'vitest';
import { piecesOf } from './cut-order.ts';

/** Things from the bottom up by their colours, and which of them meet. */
const CASES: readonly [name: string, colours: string, meetings: string, pieces: string][] = [
  ['all that meets in one colour', 'aaaa', '01 12', '012 3'],
  ['what lies apart, and other colours', 'aabb', '12 23', '0 1 23'],
  ['below what lies on the lower one', 'aba', '01 02', '02 1'],
  ['above what the upper one lies on', 'aba', '12 02', '1 02'],
  ['between two colours that change places', 'abca', '01 23 03', '2 03 1'],
  ['but not with another colour between', 'aba', '01 12 02', '0 1 2'],
  ['nor with several that lie on each other', 'abca', '01 12 23 03', '0 1 2 3'],
  ['nor across a piece that was made before', 'abab', '02 13 12 03', '1 02 3'],
];

test.each(CASES)('pieces are %s', (_name, colours, meetings, pieces) => {
  const pairs = meetings.split(' ').map((pair) => {
    const [lower, upper] = [Number(pair[0]), Number(pair[1])];
    return { lower, upper, isSeamless: colours[lower] === colours[upper] };
  });
  const made = piecesOf(colours.length, pairs).map((piece) => piece.toSorted((a, b) => a - b).join(''));
  expect(made.join(' ')).toBe(pieces);
});
