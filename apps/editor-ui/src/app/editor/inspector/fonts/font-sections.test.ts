import { expect, test } from 'vitest';
import { categoryOf } from './font-category.ts';
import { fontRows, fontSections, nextFamily } from './font-sections.ts';

const LIBRARY = [
  { family: 'f1', name: 'Lora', url: '/lora.ttf' },
  { family: 'f2', name: 'Montserrat Black', url: '/montserrat.ttf' },
  { family: 'f3', name: 'Lora again', url: '/lora.ttf' },
  { family: 'f4', name: 'Great Vibes', url: '/vibes.ttf' },
];
const rows = fontRows({ families: ['own'], urls: { own: '/vibes.ttf' } }, LIBRARY, () => 'Great Vibes');
const lists = { recent: ['f2', 'gone'], design: ['own'], isFavourite: (family: string) => family === 'f1' };
const shown = (query: string, filter: 'all' | 'fav' | 'script') =>
  fontSections(rows, { query, filter }, lists).map((section) => [
    section.title,
    section.rows.map(({ family }) => family).join(' '),
  ]);

test('each file is listed once, under the name that the design has for it', () => {
  expect(shown('', 'all')).toEqual([
    ['Recently used', 'f2'],
    ['In this design', 'own'],
    ['Recommended', 'own f1'],
    ['All fonts', 'own f1 f2'],
  ]);
});

test.each([
  [' LOR ', 'all', [['Results', 'f1']]],
  ['', 'fav', [['Favourites', 'f1']]],
  ['', 'script', [['Script', 'own']]],
  ['lora', 'script', []],
] as const)('“%s” among %s gives %j', (query, filter, sections) => {
  expect(shown(query, filter)).toEqual(sections);
});

test('the arrow keys meet every font once and stop at the ends', () => {
  const sections = fontSections(rows, { query: '', filter: 'all' }, lists);
  const next = (from: string, step: number) => nextFamily(sections, from, step);
  expect([next('f2', 1), next('own', 1), next('f1', 1), next('f2', -1)]).toEqual(['own', 'f1', 'f1', 'f2']);
  expect([next('Arial', 1), next('Arial', -1)]).toEqual(['f2', 'f1']);
});

test.each([
  ['Cinzel Decorative Bold', 'display'],
  ['Cinzel Medium', 'serif'],
  ['Interstate', null],
  ['Noto Sans Mono', 'mono'],
  ['Open Sans Serif', 'sans'],
])('%s is a %s font', (name, category) => {
  expect(categoryOf(name)).toBe(category);
});
