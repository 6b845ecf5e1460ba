/*
 * Checks on a whole board that one plain colour replaces whatever elements were filled with, and
 * that it touches nothing else. The tests dress elements through the services, colour them through
 * `Styling`, and then read the fills and the stored styles back. Changes marked `live` stand for a
 * colour still being dragged; the call without it ends the drag.
 */
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Choosing } from './operations/choosing.ts';
import { PatternFills } from './operations/pattern-fills.ts';
import { Gradients } from './operations/gradients.ts';
import { Styling } from './operations/styling.ts';
import { fillOf } from './element-fill.ts';
import { Stacking } from './operations/stacking.ts';

const GRADIENT = {
  on: true,
  stops: ['#ff0000', '#0000ff'].map((color, at) => ({ pos: at * 100, color, opacity: 1 })),
};

test('whatever elements are filled with, one colour makes all of them plain, in one step', async () => {
  // The only part of this icon has no fill, so the colour has to land on its stroke. The icon
  // stands last on the board, where `at(-1)` finds it again.
  const icon = box('icon', { type: 'group', objects: [box('i', { fill: 'none', stroke: '#111111' })] });
  const { bridge } = await board([box('plain'), box('graded'), box('dots'), words('title', 'Hi'), icon]);
  const dressed = ['graded', 'title', 'dots'];
  for (const id of dressed) {
    bridge.use(Choosing).selectLayer(id);
    if (id === 'dots') await bridge.use(PatternFills).setPatternFill({ preset: 'polka' });
    else bridge.use(Gradients).setGradient(GRADIENT);
  }
  // Taken ahead of both the live and the final colour: a single undo must lead back here, so the
  // live one may not leave a step of its own.
  const before = bridge.serialise();
  bridge.use(Choosing).selectAll();
  bridge.use(Styling).apply({ fill: '#00aa00' }, { live: true });
  bridge.use(Styling).apply({ fill: '#00ff00' });
  const look = (id: string) => {
    const { gradientChecked = false, patternFill } = bridge.find(id)!.qtvStyles!;
    return [fillOf(bridge.find(id)), gradientChecked, patternFill];
  };
  for (const id of ['plain', ...dressed]) expect(look(id), id).toEqual(['#00ff00', false, undefined]);
  expect(bridge.serialisePage()!.elements.at(-1)).toMatchObject({ objects: [{ stroke: '#00ff00' }] });
  await bridge.undo();
  bridge.chooseElements([]);
  expect(bridge.serialise()).toBe(before);
});

test('members of a group lose their gradients, too; letters that are chosen leave theirs to the rest', async () => {
  const { bridge } = await board([box('a', { left: 300 }), words('b', 'Hello')]);
  for (const id of ['a', 'b']) {
    bridge.use(Choosing).selectLayer(id);
    bridge.use(Gradients).setGradient(GRADIENT);
  }
  const text = bridge.activeObject() as IText;
  text.enterEditing();
  text.setSelectionStart(0);
  // Chooses letters 0 and 1 of "Hello": only these two get styles of their own, while the text as
  // a whole keeps its gradient.
  text.setSelectionEnd(2);
  bridge.use(Styling).apply({ fill: '#00ff00' });
  expect([Object.keys(text.styles[0]!), text.qtvStyles!.gradientChecked]).toEqual([['0', '1'], true]);
  text.exitEditing();
  bridge.use(Choosing).selectAll();
  bridge.use(Stacking).group();
  bridge.use(Styling).apply({ fill: '#00ff00' });
  expect(fillOf(bridge.activeObject())).toBe('#00ff00');
});

test('a colour that is dragged over that of an outline leaves the outline alone', async () => {
  const { bridge } = await board([box('a', { fill: '#ff0000', stroke: '#0000ff', strokeWidth: 2 })]);
  bridge.use(Choosing).selectLayer('a');
  // The first colour makes the fill equal to the outline for a moment. If the parts to paint were
  // found by comparing colours, the next one would take the outline along.
  for (const fill of ['#0000ff', '#00ff00']) bridge.use(Styling).apply({ fill }, { live: true });
  bridge.use(Styling).apply({ fill: '#00ffff' });
  expect(bridge.find('a')).toMatchObject({ fill: '#00ffff', stroke: '#0000ff' });
});
