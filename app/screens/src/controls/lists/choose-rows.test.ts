import { expect, test } from 'vitest';
import { chooseRows } from './choose-rows.ts';

const PLAIN = { shiftKey: false, ctrlKey: false, metaKey: false };
const SHIFT = { ...PLAIN, shiftKey: true };
const CTRL = { ...PLAIN, ctrlKey: true };

test.each([
  ['a click chooses one', 'b', null, PLAIN, ['b']],
  ['Shift chooses a run, either way', 'a', 'c', SHIFT, ['a', 'b', 'c']],
  ['Shift without a start is a click', 'a', 'gone', SHIFT, ['a']],
  ['Ctrl adds', 'a', null, CTRL, ['d', 'a']],
  ['Ctrl takes out', 'd', null, CTRL, []],
  ['both add a run once', 'd', 'c', { ...SHIFT, ctrlKey: true }, ['d', 'c']],
])('%s', (_what, id, anchor, held, ids) => {
  const rows = ['a', 'b', 'c', 'd'].map((row) => ({ id: row, selected: row === 'd' }));
  expect(chooseRows(rows, id, anchor, held).ids).toEqual(ids);
});
