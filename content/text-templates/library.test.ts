import fs from 'node:fs';
import path from 'node:path';
import type { TemplateElement } from '@vantelle/design-format/text-template';
import { expect, test } from 'vitest';
import { lookOf, PICTURES, readCards } from './cards.ts';
import { rect, text } from './dsl/index.ts';
import { look, type Row } from './group.ts';
import { GROUPS } from './groups/index.ts';
import { layOutGroup, layOutLooks } from './lay-out.ts';

const word = ({ words, font = 'lobster' }: { words: string; font?: string }) => text(words, font);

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
  const old = templates.filter((each) => cards[each.id]?.drawn !== lookOf(each));
  const missing = templates.filter(({ thumbnail }) => !fs.existsSync(path.join(PICTURES, thumbnail)));
  // npx node tools/template-pictures.ts draws them.
  expect([...old, ...missing].map(({ id }) => id)).toEqual([]);
});

const reachesInto = (one: TemplateElement, other: TemplateElement): boolean =>
  one.x < other.x + other.width - 1 && one.y < other.y + other.height - 1;

const touch = (one: TemplateElement, other: TemplateElement): boolean =>
  reachesInto(one, other) && reachesInto(other, one);

// More words move what lies below them down. In lists, that are the points on a line, which go with their words.
test.each(GROUPS.filter((group) => group !== 'list'))(
  'no longer words pull the shapes of "%s" apart',
  async (group) => {
    const { templates } = await layOutGroup(group);
    const torn = templates.filter(({ elements, fills }) => {
      const shapes = elements.filter(({ kind, inDrawing }) => kind !== 'text' && !inDrawing && !fills);
      return elements.some((words) => {
        const isGround = (shape: TemplateElement): boolean =>
          shape.x <= words.x && shape.y <= words.y && touch(shape, words);
        if (words.kind !== 'text' || shapes.some((shape) => shape.kind !== 'rect' && isGround(shape)))
          return false;
        const isBelow = ({ y }: TemplateElement): boolean => y >= words.y + words.height;
        const staying = shapes.filter((shape) => !isBelow(shape) && !isGround(shape));
        return shapes.some(
          (shape) => isBelow(shape) && staying.some((one) => one.fill === shape.fill && touch(one, shape)),
        );
      });
    });
    expect(torn.map(({ id }) => id)).toEqual([]);
  },
);
