import { expect, test } from 'vitest';
import { categoryOf } from './font-category.ts';
import { fontList, fontRows, fontSections, nextFamily, type FontFilter } from './font-sections.ts';

const LIBRARY = [
  { family: 'f1', name: 'Lora', url: '/lora.ttf', source: 'included' },
  { family: 'f2', name: 'Montserrat Black', url: '/montserrat.ttf', tags: ['Poster'], source: 'upload' },
  { family: 'f3', name: 'Lora again', url: '/lora.ttf' },
  { family: 'f4', name: 'Great Vibes', url: '/vibes.ttf', source: 'upload' },
];
const INSTALLED = ['Arial', 'lora', 'Zapfino'];
const design = { families: ['own', 'Arial'], urls: { own: '/vibes.ttf' } };
const rows = fontRows(design, LIBRARY, INSTALLED, (family) => (family === 'own' ? 'Great Vibes' : family));
const lists = { recent: ['f2', 'gone'], design: ['own'], isFavourite: (family: string) => family === 'f1' };
const shown = (query: string, filter: FontFilter) =>
  fontSections(rows, { query, filter }, lists).map((section) => [
    section.title,
    section.rows.map(({ family }) => family).join(' '),
  ]);

test('each font is listed once, under the name that the design or the library has for it', () => {
  expect(shown('', 'all')).toEqual([
    ['Recently used', 'f2'],
    ['In this design', 'own'],
    ['Recommended', 'own f1'],
    ['All fonts', 'Arial own f1 f2 Zapfino'],
  ]);
});

test.each([
  [' LOR ', 'all', [['Results', 'f1']]],
  ['post', 'all', [['Results', 'f2']]],
  ['', 'system', [['System', 'Arial Zapfino']]],
  ['', 'fav', [['Favourites', 'f1']]],
  ['', 'inUse', [['In this design', 'own']]],
  ['', 'upload', [['Uploaded', 'own f2']]],
  ['', 'included', [['Included', 'f1']]],
  ['', 'script', [['Script', 'own']]],
  ['lora', 'script', []],
] as const)('“%s” among %s gives %j', (query, filter, sections) => {
  expect(shown(query, filter)).toEqual(sections);
});

test.each([
  ['', 'all', null, 'Zapfino Arial own f1 f2'],
  ['', 'upload', null, 'own f2'],
  ['', 'upload', 'script', 'own'],
  ['lora', 'all', 'script', ''],
] as const)('in films the font in use stands first: “%s” among %s and %s', (query, filter, style, found) => {
  const [section] = fontList(rows, { query, filter, style }, { ...lists, current: 'Zapfino' });
  expect(section?.rows.map(({ family }) => family).join(' ') ?? '').toBe(found);
});

test('fonts that lack letters of the text come last, and none of them is recommended', () => {
  const lacks = (family: string) => ['own', 'Arial'].includes(family);
  const sections = fontSections(
    rows,
    { query: '', filter: 'all' },
    { ...lists, recent: ['own', 'f2'], lacks },
  );
  expect(sections.map(({ rows: shown }) => shown.map(({ family }) => family).join(' '))).toEqual([
    'f2',
    'own',
    'f1',
    'f1 f2 Zapfino Arial own',
  ]);
});

test('the arrow keys meet every font once and stop at the ends', () => {
  const sections = fontSections(rows, { query: '', filter: 'all' }, lists);
  const next = (from: string, step: number) => nextFamily(sections, from, step);
  expect([next('f2', 1), next('own', 1), next('Zapfino', 1), next('f2', -1)]).toEqual([
    'own',
    'f1',
    'Zapfino',
    'f2',
  ]);
  expect([next('Other', 1), next('Other', -1)]).toEqual(['f2', 'Zapfino']);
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
