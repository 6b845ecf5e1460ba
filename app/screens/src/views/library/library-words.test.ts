import { expect, test } from 'vitest';
import { createdOn, excerptParts, shortDate } from './library-words.ts';

const year = new Date().getFullYear();

test.each([
  [{ createdAt: `${year}-11-19T12:00:00`, importedAt: '' }, 'Nov 19'],
  [{ createdAt: '2019-11-19T12:00:00', importedAt: `${year}-01-01T12:00:00` }, 'Nov 19, 2019'],
  [{ createdAt: '', importedAt: '2019-01-05T12:00:00' }, 'Jan 5, 2019'],
  [{ createdAt: 'long ago', importedAt: '' }, ''],
  [{ createdAt: '', importedAt: '' }, ''],
])('a design with the dates %o shows "%s"', (dates, short) => {
  expect([shortDate(dates), createdOn(dates) === '']).toEqual([short, short === '']);
});

test('an excerpt is cut where its marks stand, and markup in it stays text', () => {
  expect(excerptParts('…to the [wedding] of <b>Nora</b> [and]')).toEqual([
    { text: '…to the ', matched: false },
    { text: 'wedding', matched: true },
    { text: ' of <b>Nora</b> ', matched: false },
    { text: 'and', matched: true },
  ]);
  expect(excerptParts('Dear [\u2060Guest] [Anna]')).toEqual([
    { text: 'Dear [\u2060Guest] ', matched: false },
    { text: 'Anna', matched: true },
  ]);
});

test.each([
  ['Coffee & Cake Line arrow Group [Espresso] single', '…arrow Group ', 'Espresso'],
  ['Haselnussmilchkaffeespezialität,[Espresso]', '…', 'Espresso'],
])('the excerpt "%s" begins near the word that was looked for', (excerpt, before, word) => {
  expect(excerptParts(excerpt).slice(0, 2)).toEqual([
    { text: before, matched: false },
    { text: word, matched: true },
  ]);
});
