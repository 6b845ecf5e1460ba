import type { Textbox } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from './board.fixture.ts';
import { joinTemplate } from './parts-below.ts';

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
  bridge.selectLayer('first');
  bridge.apply({ text: LONG });
  const first = bridge.find('first') as Textbox;
  const way = Math.round((first.textLines.length - 1) * first.getHeightOfLine(0));
  expect(first.textLines.length).toBeGreaterThan(2);
  expect(tops().map((top, index) => top - before[index]!)).toEqual([way, way, 0, 0]);
  bridge.apply({ text: 'Tea' });
  expect(tops()).toEqual(before);
});
