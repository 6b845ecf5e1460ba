import type { Textbox } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { letGrow } from './growing-texts.ts';
import { joinTemplate } from './parts-below.ts';
import { Choosing } from './operations/choosing.ts';
import { Styling } from './operations/styling.ts';
import { Words } from './operations/words.ts';

const LONG = 'so many words that no page could hold all of them in a single line';

test('the parts below a text of a template make room for its further lines, and come back', async () => {
  const { bridge } = await board([
    words('first', 'Tea', { left: 20, top: 20, width: 200, fontSize: 20 }),
    box('rule', { left: 20, top: 44, width: 200, height: 2 }),
    words('second', 'Cake', { left: 20, top: 50, width: 200, fontSize: 20 }),
    box('ground', { left: 10, top: 10, width: 300, height: 200 }),
    box('other', { left: 20, top: 100 }),
  ]);
  const tops = () => ['rule', 'second', 'ground', 'other'].map((id) => Math.round(bridge.find(id)!.top));
  for (const id of ['first', 'rule', 'second', 'ground']) joinTemplate(bridge.find(id)!, 'one');
  const before = tops();
  bridge.use(Choosing).selectLayer('first');
  bridge.use(Styling).apply({ text: LONG });
  const first = bridge.find('first') as Textbox;
  const way = Math.round((first.textLines.length - 1) * first.getHeightOfLine(0));
  expect(first.textLines.length).toBeGreaterThan(2);
  expect(tops().map((top, index) => top - before[index]!)).toEqual([way, way, 0, 0]);
  bridge.use(Styling).apply({ text: 'Tea' });
  expect(tops()).toEqual(before);
});

test('a card becomes longer with the last words on it, and shorter again', async () => {
  const { bridge } = await board([
    box('card', { left: 10, top: 10, width: 220, height: 60 }),
    words('last', 'Tea', { left: 20, top: 30, width: 200, fontSize: 20 }),
  ]);
  for (const id of ['card', 'last']) joinTemplate(bridge.find(id)!, 'one');
  bridge.use(Choosing).selectLayer('last');
  bridge.use(Styling).apply({ text: LONG });
  const last = bridge.find('last') as Textbox;
  const more = (last.textLines.length - 1) * last.getHeightOfLine(0);
  expect(more).toBeGreaterThan(20);
  expect(bridge.find('card')!.height).toBeCloseTo(60 + more);
  bridge.use(Styling).apply({ text: 'Tea' });
  expect(bridge.find('card')!.height).toBeCloseTo(60);
});

test('on a whole card the words below make room, while its ground, its frame and what stands at its foot stay', async () => {
  const { bridge } = await board([
    box('ground', { width: 400, height: 300 }),
    box('frame', { left: 8, top: 8, width: 384, height: 284, fill: '', stroke: '#000000' }),
    words('title', 'Tea', { left: 100, top: 60, fontSize: 20 }),
    words('names', 'Nora', { left: 100, top: 90, fontSize: 20 }),
    box('twig', { left: 100, top: 250, height: 45 }),
  ]);
  const ids = ['ground', 'frame', 'names', 'twig'];
  const places = () => ids.map((id) => bridge.find(id)!).map(({ top, height }) => [top, height]);
  for (const id of [...ids, 'title']) joinTemplate(bridge.find(id)!, 'card');
  const before = places();
  bridge.use(Choosing).selectLayer('title');
  bridge.use(Styling).apply({ text: 'Tea and cake for everybody' });
  const title = bridge.find('title') as Textbox;
  expect(title.textLines).toHaveLength(2);
  const moved = places().map(([top, height], at) => [top! - before[at]![0]!, height! - before[at]![1]!]);
  expect(moved).toEqual([
    [0, 0],
    [0, 0],
    [expect.closeTo(title.getHeightOfLine(0)), 0],
    [0, 0],
  ]);
  bridge.use(Styling).apply({ text: 'Tea' });
  expect(places()).toEqual(before);
});

test('a sign is as before once a word without room is short again, whose letters were smaller meanwhile', async () => {
  const { bridge } = await board([
    box('plate', { left: 90, top: 40, width: 220, height: 160 }),
    words('middle', 'WE ARE', { left: 95, top: 60, width: 210, fontSize: 50, textAlign: 'center' }),
    words('last', 'CLOSED', { left: 95, top: 102, width: 210, fontSize: 50, textAlign: 'center' }),
  ]);
  const ids = ['plate', 'middle', 'last'];
  const places = () =>
    ids.map((id) => bridge.find(id)!).map(({ top, height }) => [top, height].map(Math.round));
  for (const id of ids) joinTemplate(bridge.find(id)!, 'sign');
  letGrow(bridge.find('middle')!);
  const before = places();
  bridge.use(Choosing).selectLayer('middle');
  for (const more of ['AB', 'ABCDE', 'ABCDEFG']) bridge.use(Styling).apply({ text: `WE ARE${more}` });
  const middle = bridge.find('middle') as Textbox;
  expect([middle.textLines.length, middle.fontSize < 50, places()[0]![1]! > 160]).toEqual([2, true, true]);
  for (const more of ['ABCDE', 'AB', '']) bridge.use(Styling).apply({ text: `WE ARE${more}` });
  expect(places()).toEqual(before);
});

test('names within a wreath get smaller letters, where another line would push the date onto its leaves', async () => {
  const leaf = (left: number, top: number) => ({ ...box('leaf', { left, top }), width: 20, height: 20 });
  const leaves = [leaf(-150, -10), leaf(130, -10), leaf(-10, -120), leaf(-10, 100)];
  const { bridge } = await board([
    box('wreath', {
      type: 'group',
      qtvElementType: 'group',
      left: 50,
      top: 30,
      width: 300,
      height: 240,
      objects: leaves,
    }),
    words('names', 'Ida\n& Jo', { left: 120, top: 90, width: 160, fontSize: 40, textAlign: 'center' }),
    words('date', '12 June', { left: 150, top: 210, width: 100, fontSize: 20, textAlign: 'center' }),
  ]);
  for (const id of ['wreath', 'names', 'date']) joinTemplate(bridge.find(id)!, 'card');
  letGrow(bridge.find('names')!);
  const names = bridge.find('names') as Textbox;
  const looks = () => [names.fontSize, names.textLines.length, bridge.find('date')!.top].map(Math.round);
  const before = looks();
  const middle = names.getCenterPoint().y;
  bridge.use(Choosing).selectLayer('names');
  for (const text of ['Ida\n& Jo and all their children', 'Ida\n&\nJo', 'Ida\nand\nall from Rome']) {
    bridge.use(Styling).apply({ text });
    expect([names.fontSize < 40, names.textLines, looks()[2]], text).toEqual([
      true,
      text.split('\n'),
      before[2],
    ]);
  }
  expect(Math.abs(names.getCenterPoint().y - middle)).toBeLessThan(3);
  bridge.use(Styling).apply({ text: 'Ida\n& Jo' });
  expect([...looks(), names.getCenterPoint().y]).toEqual([...before, expect.closeTo(middle)]);
});

test('more words on a round seal get smaller letters, and what stands below them stays there', async () => {
  const { bridge } = await board([
    box('seal', { type: 'ellipse', left: 50, width: 300, height: 300, rx: 150, ry: 150 }),
    words('finest', 'Finest', { left: 110, top: 100, width: 180, fontSize: 55, textAlign: 'center' }),
    words('below', 'QUALITY', { left: 150, top: 170, width: 100, fontSize: 15, textAlign: 'center' }),
  ]);
  for (const id of ['seal', 'finest', 'below']) joinTemplate(bridge.find(id)!, 'seal');
  letGrow(bridge.find('finest')!);
  const finest = bridge.find('finest') as Textbox;
  bridge.use(Choosing).selectLayer('finest');
  bridge.use(Words).startTyping();
  for (const text of ['Congratulations to all of you', 'Finest']) {
    finest.selectAll();
    for (const letter of text) bridge.use(Words).insertText(letter);
    expect([finest.textLines, bridge.find('below')!.top], text).toEqual([[text], 170]);
  }
  expect(finest.fontSize).toBe(55);
});
