import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Stacking } from '../groups/stacking.ts';
import { fillOf } from '../paint/element-fill.ts';
import { GroupColours } from './group-colours.ts';

test('the colours of a group change in one part or in all, also when one is dragged over another', async () => {
  const outlined = { stroke: '#00FF00', strokeWidth: 2 };
  const { openPage } = await board([
    box('a', { fill: 'rgb(255, 0, 0)', ...outlined }),
    words('t', 'Hello', { fill: '#ff0000', left: 80 }),
  ]);
  openPage.use(Choosing).selectAll();
  openPage.use(Stacking).group();
  const colours = () => openPage.selection()!.parts!.map(({ colors }) => colors);
  expect(colours()).toEqual([['#ff0000', '#00ff00'], ['#ff0000']]);
  openPage.use(GroupColours).setGroupPartColor(0, '#ff0000', '#00ff00', { live: true });
  openPage.use(GroupColours).setGroupPartColor(0, '#ff0000', '#0000ff');
  expect(colours()).toEqual([['#0000ff', '#00ff00'], ['#ff0000']]);
  await openPage.undo();
  expect(colours()).toEqual([['#ff0000', '#00ff00'], ['#ff0000']]);
  openPage.use(GroupColours).setGroupPartColor(null, '#ff0000', '#0000ff');
  expect(colours()).toEqual([['#0000ff', '#00ff00'], ['#0000ff']]);
});

test('a group of a photo and a shape has the colour of the shape', async () => {
  const { openPage } = await board([box('p', { type: 'image', src: png(50, 40) }), box('a', { left: 80 })]);
  openPage.use(Choosing).selectAll();
  openPage.use(Stacking).group();
  expect(openPage.selection()).toMatchObject({ parts: null, fill: '#ff0000' });
  expect(fillOf(openPage.activeObject())).toBe('#ff0000');
});
