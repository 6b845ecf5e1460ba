import { expect, test } from 'vitest';
import {
  ALL_ART,
  ALL_ICONS,
  ALL_SHAPES,
  ALL_STICKERS,
  COMBOS,
  LINE_ART,
  STICKER_INDEX,
  STROKE_NAMES,
  artPicture,
  artTabs,
  fitting,
  iconSvg,
  searchArt,
  searchPieces,
  searchWords,
  stickerSvg,
  stickerUrl,
} from './index.ts';

const tabs = artTabs();
const groups = tabs.flatMap((tab) => tab.groups);
const keysOf = (id: string): readonly string[] => groups.find((group) => group.id === id)!.keys;

test('every drawing, icon and shape has an id of its own', () => {
  for (const all of [[...ALL_STICKERS, ...ALL_ART], ALL_ICONS, ALL_SHAPES]) {
    const ids = all.map(({ id }) => id);
    expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([]);
  }
});

test('every key of the tabs finds its piece, and every drawing and shape stands in a group', () => {
  const pieces: Record<string, (id: string) => boolean> = {
    '': (id) => ALL_SHAPES.some((shape) => shape.id === id),
    sticker: (id) => STICKER_INDEX.has(id),
    icon: (id) => ALL_ICONS.some((icon) => icon.id === id),
    stroke: (id) => id in STROKE_NAMES,
    line: (id) => LINE_ART.some((piece) => piece.id === id),
    combo: (id) => COMBOS.some((combo) => combo.id === id),
  };
  const keys = groups.flatMap((group) => group.keys);
  const lost = keys.filter((key) => {
    const [prefix, id] = key.includes(':') ? (key.split(':') as [string, string]) : ['', key];
    return pieces[prefix] && !pieces[prefix](id);
  });
  expect(lost).toEqual([]);
  expect(ALL_ART.filter(({ id }) => !keys.includes(`sticker:${id}`))).toEqual([]);
  expect(ALL_SHAPES.filter(({ id }) => !keys.includes(id))).toEqual([]);
});

test('each text-and-shape piece stands in one group', () => {
  const keys = groups.flatMap((group) => group.keys).filter((key) => key.startsWith('combo:'));
  expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  expect(keysOf('elements').slice(0, 3)).toEqual([
    'combo:social-post',
    'combo:section-header',
    'combo:button',
  ]);
});

test.each([
  ['ties', 'A blue tie', true],
  ['ties', 'Party hats', false],
  ['gold frames', 'Gold picture frame', true],
  ['BERRIES', 'a berry wreath', true],
  ['toes', 'tomato', false],
  ['cat', 'Two cats', true],
  ['fish', 'A starfish', true],
  ['piñata', 'A PINATA', true],
  ['家', '私の家', true],
  ['عرس', 'دعوة', false],
])('searching for %s in "%s" is %s', (typed, text, found) =>
  expect(fitting([{ name: text }], searchWords(typed))).toHaveLength(Number(found)),
);

test('a search names keys, counts all, and wants a word', () => {
  const { results, total } = searchArt(tabs, 'heart', 2);
  expect(results).toHaveLength(2);
  expect(total).toBeGreaterThan(2);
  expect(searchArt(tabs, 'fish', 60).results.map(({ name }) => name)).toContain('Starfish');
  // Bells have rings among their words, too.
  expect(searchArt(tabs, 'rings').results[0]!.name).toMatch(/\bring/i);
  expect(searchArt(tabs, 'arrow', -4).results).toHaveLength(1);
  expect(() => searchArt(tabs, ' a ')).toThrow('Say what to look for');
});

test.each([
  ['planner', 'stroke:table'],
  ['timetable', 'stroke:table'],
  ['circle', 'circle'],
  ['Circles', 'circle'],
  ['star', 'star'],
])('who looks for “%s” finds %s first', (typed, key) => expect(searchPieces(tabs, typed)[0]).toBe(key));

test.each([
  ['sticker:comic-pow', 'Comic burst'],
  ['heart', 'Heart'],
  ['comic-pow', undefined],
  ['sticker:comic-pow:2', undefined],
  ['sticker:', undefined],
])('“%s” is the picture of %s', (key, name) => expect(artPicture(key)?.name).toBe(name));

test('drawings become documents of their own box', () => {
  const wide = { id: 'x', name: 'X', tags: '', body: '<path fill="#fff"/>', box: [200, 40] } as const;
  expect(stickerSvg(wide)).toContain('viewBox="0 0 200 40" width="200" height="40"');
  expect(stickerUrl(wide)).toContain('%23fff');
  expect(iconSvg(ALL_ICONS[0]!)).toContain('stroke="#222222" stroke-width="1.8"');
});
