/*
 * Checks the real library as a whole, then single rules of the build on a tiny category made for
 * the purpose. The small cases borrow the design lists of reels and swap in their own rows, so
 * they run through the same composing and checking as shipped templates. Their expected values
 * depend on the order of the design tables and on the lists in reels, and change with them. The
 * first test also reads the cards and the picture folder from disk.
 */
import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { lookOf, PICTURES, readCards } from './cards.ts';
import type { Category, Row } from './category.ts';
import { problemsOf } from './check.ts';
import { compose, sceneTimes } from './compose.ts';
import { CATEGORIES } from './content/index.ts';
import { reels } from './content/reels.ts';
import { composeAll } from './library.ts';
import { figureOf } from './scenes/stat.ts';

test('the library builds, and its cards show the templates as they are', () => {
  const templates = composeAll();
  const cards = readCards();
  // A template without a card counts as old as well, since undefined never equals a look.
  const old = templates.filter(({ id, project }) => cards[id]?.drawn !== lookOf(project));
  const missing = templates.filter(({ thumbnail }) => !fs.existsSync(path.join(PICTURES, thumbnail)));
  // npx node tools/video-pictures.ts draws them.
  expect([...old, ...missing].map(({ id }) => id)).toEqual([]);
  // Each category is expected to bring sixteen rows on average, so adding a single row fails here.
  expect(templates).toHaveLength(CATEGORIES.length * 16);
});

/**
 * Three lines, because the first story of reels has three scenes of the kind 'line' between its
 * hook and its call.
 */
const LINES = ['Boil water', 'Wait', 'Pour'];
/**
 * Leaves out the optional last entry of a row, the pictures and the end. The const assertion keeps
 * the first four a tuple, so that spreading them still makes a Row.
 */
const row = ({ name = 'Tea', hook = 'Tea for two', lines = LINES, cta = 'Sit down' } = {}): Row => [
  ...([name, hook, lines, cta] as const),
  ['teapot'],
];

/**
 * With one kind, index % 1 is 0 for each row, so a second row becomes variant 1 of the same kind.
 * The id stays 'reels', hence the ids that start with 'reels-tea'.
 */
const told = (...rows: Row[]): Category => ({ ...reels, kinds: ['Tips'], rows });

test.each<[mistake: string, category: Category, told: string]>([
  ['a letter that the font lacks', told(row({ hook: 'Tea → you' })), 'reels-tea: Bowlby One has no "→"'],
  ['words without end', told(row({ cta: 'Sit down again '.repeat(40) })), 'doesn’t fit its place'],
  ['a line too few', told(row({ lines: ['Boil water'] })), 'reels-tea: It has too few lines'],
  ['a line that no scene says', told(row({ lines: ['1', '2', '3', 'Drink'] })), 'says "Drink"'],
  [
    'a figure that isn’t there',
    { ...told(row({ lines: ['Run'] })), stories: [['hook', 'stat', 'cta']] },
    '"Run"',
  ],
  ['two of one id', told(row(), row({ name: 'Tea!' })), '"Tea" and "Tea!" would have one id'],
])('the build stops at %s', (_mistake, category, words) => {
  // toThrow with a string looks for it anywhere in the message, so the table can hold just the
  // telling part.
  expect(() => composeAll([category])).toThrow(words);
});

test('words that can’t be read on what lies behind them are found', () => {
  const { project } = compose(reels, 0, row(), 0);
  expect(problemsOf(project)).toEqual([]);
  // Painting the text in the colour of the background leaves a contrast of none, while the same
  // project passed untouched just before.
  const pale = project.tracks.map((track) => ({
    ...track,
    clips: track.clips.map((clip) => (clip.kind === 'text' ? { ...clip, color: project.background } : clip)),
  }));
  expect(problemsOf({ ...project, tracks: pale })).toContainEqual(
    `"Tea for two" can’t be read: #ffe600 on #ffe600.`,
  );
});

test('a look follows from the place of its row, and short stories leave more time', () => {
  const { meta } = compose(reels, 0, row(), 0);
  // For kind 0 and variant 0 the indices are the length of the id, 5: the sixth layout is 'band',
  // the sixth motion 'kinetic' and the sixth footage 'dots'.
  expect(meta).toMatchObject({ animationStyle: 'kinetic', layout: 'band', backdrop: 'dots', duration: 22 });
  const times = sceneTimes(['hook', 'list', 'line', 'cta']).map(({ duration }) => duration / 120);
  // These add up to 22, the same total that the story of five scenes has above.
  expect(times).toEqual([4.5, 7.5, 5, 5]);
});

test.each([
  ['Fresh, fast and 20% cheaper', '20%'],
  ['Run 5km, twice.', '5'],
  ['The kiln reaches 1,240, or 12k', '1,240'],
  ['Now 12k strong', '12k'],
])('the figure of "%s" is %s', (line, figure) => {
  // The first figure wins, so '1,240' comes before '12k'. A percent sign and a 'k' stay with their
  // number, 'km' doesn't.
  expect(figureOf(line)).toBe(figure);
});

test('the photo before stays until the one after has covered it', () => {
  const category = {
    ...told(row({ lines: ['Mud', 'Grass'] })),
    stories: [['hook', 'compare', 'cta']] as const,
  };
  const { project } = compose(category, 0, category.rows[0]!, 0);
  const photos = project.tracks.flatMap(({ kind, clips }) => (kind === 'image' ? clips : []));
  // The flattened list has the later photo before the earlier one, hence the order of the names.
  const [later, earlier] = photos.slice(-2);
  expect(earlier!.start + earlier!.duration).toBe(later!.start + 120);
});
