/*
 * Tests that a faulty draft stops the layout with a telling message, that looks take turns in the
 * order, and that the cards on record still fit the templates. The first tests use small made-up
 * groups; the last one goes through the real groups and needs their thumbnails on disk.
 */
import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { lookOf, PICTURES, readCards } from './cards.ts';
import { rect, text } from './dsl/index.ts';
import { look, type Row } from './group.ts';
import { GROUPS } from './groups/index.ts';
import { layOutGroup, layOutLooks } from './lay-out.ts';

const word = ({ words, font = 'lobster' }: { words: string; font?: string }) => text(words, font);

// The cast to 'sale' gets an unknown tag past the type checker, so that the check at run time is
// reached. Twins are found after the layout, so their message has no id in front.
test.each<[mistake: string, rows: Row<{ words: string; font?: string }>[], told: string]>([
  [
    'a letter that the font lacks',
    [['Go on', ['sale'], { words: 'Go →' }]],
    'badge-go-on: Lobster has no "→"',
  ],
  [
    'an unknown font',
    [['Go', ['sale'], { words: 'Go', font: 'comic' }]],
    'badge-go: There is no font "comic"',
  ],
  ['nothing to find it by', [['Go', ['go' as 'sale'], { words: 'Go' }]], 'badge-go: Nobody would find it'],
  [
    'two of one id',
    ['50% off', '50 off!'].map((name) => [name, ['sale'], { words: 'Go' }]),
    '"50% off" and "50 off!"',
  ],
])('the build stops at %s, and names the template', (_mistake, rows, told) => {
  // Given a string, toThrow looks for it anywhere in the message, so a part is enough.
  expect(() => layOutLooks('badge', [look(word, rows)])).toThrow(told);
});

test('the best of each look stand first, and other words for a use are tags', () => {
  const rows = (...names: string[]) =>
    look(
      () => rect(9, 9),
      names.map((name): Row<null> => [name, ['birthday'], null]),
    );
  const { templates } = layOutLooks('badge', [rows('A1', 'A2', 'A3'), rows('B1')]);
  expect(templates.map(({ name }) => name)).toEqual(['A1', 'B1', 'A2', 'A3']);
  expect(templates[0]!.tags).toEqual(expect.arrayContaining(['birthday', 'bday']));
});

test.each(GROUPS)('the cards of "%s" show its templates as they are', async (group) => {
  const { templates } = await layOutGroup(group);
  const cards = readCards(group);
  // A template without a card counts as old, too.
  const old = templates.filter((each) => cards[each.id]?.drawn !== lookOf(each));
  const missing = templates.filter(({ thumbnail }) => !fs.existsSync(path.join(PICTURES, thumbnail)));
  // npx node tools/template-pictures.ts draws them.
  expect([...old, ...missing].map(({ id }) => id)).toEqual([]);
});
