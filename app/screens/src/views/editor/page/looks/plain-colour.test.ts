import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PatternFills } from '../shapes/pattern-fills.ts';
import { Gradients } from '../effects/gradients.ts';
import { Styling } from './styling.ts';
import { fillOf } from '../paint/element-fill.ts';
import { Stacking } from '../groups/stacking.ts';

const GRADIENT = {
  on: true,
  stops: ['#ff0000', '#0000ff'].map((color, at) => ({ pos: at * 100, color, opacity: 1 })),
};

test('whatever elements are filled with, one colour makes all of them plain, in one step', async () => {
  const icon = box('icon', { type: 'group', objects: [box('i', { fill: 'none', stroke: '#111111' })] });
  const { openPage } = await board([box('plain'), box('graded'), box('dots'), words('title', 'Hi'), icon]);
  const dressed = ['graded', 'title', 'dots'];
  for (const id of dressed) {
    openPage.use(Choosing).selectLayer(id);
    if (id === 'dots') await openPage.use(PatternFills).setPatternFill({ preset: 'polka' });
    else openPage.use(Gradients).setGradient(GRADIENT);
  }
  const before = sceneText(openPage);
  openPage.use(Choosing).selectAll();
  openPage.use(Styling).apply({ fill: '#00aa00' }, { live: true });
  openPage.use(Styling).apply({ fill: '#00ff00' });
  const look = (id: string) => {
    const { gradientChecked = false, patternFill } = openPage.find(id)!.qtvStyles!;
    return [fillOf(openPage.find(id)), gradientChecked, patternFill];
  };
  for (const id of ['plain', ...dressed]) expect(look(id), id).toEqual(['#00ff00', false, undefined]);
  expect(openPage.serialisePage()!.elements.at(-1)).toMatchObject({ objects: [{ stroke: '#00ff00' }] });
  await openPage.undo();
  openPage.choose([]);
  expect(sceneText(openPage)).toBe(before);
});

test('members of a group lose their gradients, too; letters that are chosen leave theirs to the rest', async () => {
  const { openPage } = await board([box('a', { left: 300 }), words('b', 'Hello')]);
  for (const id of ['a', 'b']) {
    openPage.use(Choosing).selectLayer(id);
    openPage.use(Gradients).setGradient(GRADIENT);
  }
  const text = openPage.activeObject() as IText;
  text.enterEditing();
  text.setSelectionStart(0);
  text.setSelectionEnd(2);
  openPage.use(Styling).apply({ fill: '#00ff00' });
  expect([Object.keys(text.styles[0]!), text.qtvStyles!.gradientChecked]).toEqual([['0', '1'], true]);
  text.exitEditing();
  openPage.use(Choosing).selectAll();
  openPage.use(Stacking).group();
  openPage.use(Styling).apply({ fill: '#00ff00' });
  expect(fillOf(openPage.activeObject())).toBe('#00ff00');
});

test('a colour that is dragged over that of an outline leaves the outline alone', async () => {
  const { openPage } = await board([box('a', { fill: '#ff0000', stroke: '#0000ff', strokeWidth: 2 })]);
  openPage.use(Choosing).selectLayer('a');
  for (const fill of ['#0000ff', '#00ff00']) openPage.use(Styling).apply({ fill }, { live: true });
  openPage.use(Styling).apply({ fill: '#00ffff' });
  expect(openPage.find('a')).toMatchObject({ fill: '#00ffff', stroke: '#0000ff' });
});
