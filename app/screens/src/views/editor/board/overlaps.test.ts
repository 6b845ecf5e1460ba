import { expect, test } from 'vitest';
import { board, box } from '../../../testing/board.fixture.ts';
import { Choosing } from '../page/operations/choosing.ts';
import { overlapsInWords } from './overlaps.ts';

test('who can’t see the page hears what covers what, but not of the ground', async () => {
  const named = (id: string, more: object) => box(id, { qtvName: id, ...more });
  const { openPage } = await board([
    named('Ground', { width: 400, height: 300 }),
    named('Rose', { left: 100, top: 100 }),
    named('Leaf', { left: 120, top: 110 }),
    named('Sun', { left: 300 }),
  ]);
  const words = ['Ground', 'Rose', 'Leaf', 'Sun'].map((id) => {
    openPage.use(Choosing).selectLayer(id);
    return overlapsInWords(openPage);
  });
  expect(words).toEqual(['', '. It lies under Leaf', '. It covers Rose', '']);
});
