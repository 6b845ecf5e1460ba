import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from './choosing.ts';
import { Stacking } from './stacking.ts';
import { GroupColours } from './group-colours.ts';

test('each part of a group has its own colours to change, also when one is dragged over another', async () => {
  const outlined = { stroke: '#00FF00', strokeWidth: 2 };
  const { bridge } = await board([
    box('a', { fill: 'rgb(255, 0, 0)', ...outlined }),
    words('t', 'Hello', { fill: '#ff0000', left: 80 }),
  ]);
  bridge.use(Choosing).selectAll();
  bridge.use(Stacking).group();
  const colours = () => bridge.selection()!.parts!.map(({ colors }) => colors);
  expect(colours()).toEqual([['#ff0000', '#00ff00'], ['#ff0000']]);
  bridge.use(GroupColours).setGroupPartColor(0, '#ff0000', '#00ff00', { live: true });
  bridge.use(GroupColours).setGroupPartColor(0, '#ff0000', '#0000ff');
  expect(colours()).toEqual([['#0000ff', '#00ff00'], ['#ff0000']]);
  await bridge.undo();
  expect(colours()).toEqual([['#ff0000', '#00ff00'], ['#ff0000']]);
});
