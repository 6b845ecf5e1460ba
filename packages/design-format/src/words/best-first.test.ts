/*
 * Runs typed words against a small list of names, some with further words, and compares the order
 * of what is found.
 */
import { expect, test } from 'vitest';
import { bestFirst, fit, typedWords } from './best-first.ts';

const THINGS = [
  ['vegetable plate'],
  ['tablet'],
  ['desk', 'table office'],
  ['comfortable'],
  ['round table'],
  ['chair', 'furniture'],
  ['bright', 'new every year'],
  ['fireworks', 'happy new year'],
  ['card', 'mother’s day'],
  ['Café'],
  ['tall lamp'],
  ['Lamp'],
] as const;

test.each([
  ['TABLE', ['round table', 'tablet', 'desk', 'vegetable plate', 'comfortable']],
  ['table round', ['round table']],
  ['plate', ['vegetable plate']],
  ['new year', ['fireworks', 'bright']],
  ["mother's", ['card']],
  ['cafe', ['Café']],
  ['lamp', ['Lamp', 'tall lamp']],
  [' ', THINGS.map(([name]) => name)],
])('“%s” finds whole words first, then beginnings, then parts', (typed, found) => {
  const words = typedWords(typed);
  // For "TABLE" the scores are 7, 5, 4, 3 and 3; the last two tie and keep their order. A blank
  // search has no words, so everything scores 1 and stays.
  expect(bestFirst(THINGS, ([name, more]) => fit(words, name, more)).map(([name]) => name)).toEqual(found);
});
