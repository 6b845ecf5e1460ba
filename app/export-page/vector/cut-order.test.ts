import { expect, test } from 'vitest';
import { piecesOf } from './cut-order.ts';

/** Things from the bottom up by their colours, which of them meet, their pieces, and what loses what lies on it. */
const CASES: readonly [name: string, colours: string, meetings: string, pieces: string, cutOut?: string][] = [
  ['all that meets in one colour', 'aaaa', '01 12', '012 3'],
  ['what lies apart, and other colours', 'aabb', '12 23', '0 1 23'],
  ['below what lies on the lower one', 'aba', '01 02', '02 1'],
  ['above what the upper one lies on', 'aba', '12 02', '1 02'],
  ['between two colours that change places', 'abca', '01 23 03', '2 03 1'],
  ['on both sides of another colour, which the upper one is cut out of', 'aba', '01 12 02', '02 1', '1-2'],
  ['on both sides of several, of which the top one loses it', 'abca', '01 12 23 03', '03 1 2', '2-3'],
  ['across a piece that was made before', 'abab', '02 13 12 03', '13 02', '0-3'],
  ['but not beside a line, which can lose nothing', 'a-a', '01 12 02', '0 1 2'],
];

test.each(CASES)('pieces are %s', (_name, colours, meetings, pieces, cutOut = '') => {
  const pairs = meetings.split(' ').map((pair) => {
    const [lower, upper] = [Number(pair[0]), Number(pair[1])];
    const isSeamless = colours[lower] === colours[upper];
    return { lower, upper, isSeamless, canGiveWay: colours[lower] !== '-' };
  });
  const made = piecesOf(colours.length, pairs);
  expect(made.pieces.map((piece) => piece.toSorted((a, b) => a - b).join('')).join(' ')).toBe(pieces);
  expect([...made.cutOut].map(([lower, uppers]) => `${lower}-${uppers.join('')}`).join(' ')).toBe(cutOut);
});
