import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { BoardColours } from './board-colours.ts';

test('the colours in a design are those of all its pages, the open one first', async () => {
  const part = box('part', { fill: '#123456' });
  const { openPage, store, show } = await board(
    [box('front', { fill: '#00ff00' })],
    [
      words('back', 'Hi', { fill: '#0000ff', styles: [{ start: 0, end: 1, style: { fill: '#ff00ff' } }] }),
      box('group', { type: 'group', objects: [part] }),
    ],
  );
  const back = ['#0000ff', '#ff00ff', '#123456'];
  expect(openPage.use(BoardColours).designColours()).toEqual(['#00ff00', '#ffffff', ...back]);
  store.goToPage(1);
  await show();
  expect(new Set(openPage.use(BoardColours).designColours().slice(0, 4))).toEqual(
    new Set([...back, '#ffffff']),
  );
  expect(openPage.use(BoardColours).designColours()).toContain('#00ff00');
});
