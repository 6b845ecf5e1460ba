/*
 * Checks the operations that repeat objects, as a grid or into the other half of the page, and the
 * grid lines shown over a page. Most tests go through selected, which draws and selects the
 * records and then counts reported changes.
 */
import { expect, test, vi } from 'vitest';
import { drawPage, rectangle } from '../../../testing/page.ts';
import type { SceneCanvas } from '../../contracts.ts';

const box = (left: number, top: number, more: object = {}) =>
  rectangle({ left, top, width: 200, height: 100, ...more });

const places = (canvas: SceneCanvas) => canvas.getObjects().map(({ left, top }) => [left, top]);

/**
 * Listening starts after drawing and selecting, so only changes made by the operation count. The
 * page is 1000 by 800, which the expected places rely on.
 */
async function selected(...records: ReturnType<typeof rectangle>[]) {
  const { canvas } = await drawPage(records, { width: 1000, height: 800 });
  canvas.selectObjects(records.map((record) => String(record.id)));
  const changed = vi.fn();
  canvas.on('qtv:data_changed', changed);
  return { canvas, changes: () => changed.mock.calls.length };
}

test.each([
  [
    [2, 3],
    [
      [0, 0],
      [0, 100],
      [200, 0],
      [200, 100],
      [400, 0],
      [400, 100],
    ],
  ],
  [
    [1, 3, 10, 0, 50],
    [
      [0, 0],
      [210, 50],
      [420, 0],
    ],
  ],
  [[0, 3], [[70, 90]]],
] as const)('repeats an object in a grid: %j', async ([rows, col, ...gaps], expected) => {
  // Cells run down each column before the next one starts. With a gap of 10 the columns stand 200
  // + 10 = 210 apart, and the 50 lowers the second column only. Zero rows leave the object where
  // it was.
  const { canvas, changes } = await selected(box(70, 90));
  await canvas.quorrinAddGrid(rows, col, ...(gaps as [number?, number?, number?]));
  expect([places(canvas), changes()]).toEqual([expected, 1]);
  const ids = new Set(canvas.getObjects().map((object) => object.id));
  const tags = new Set(canvas.getObjects().map((object) => object.qtvTagId));
  expect([ids.size, tags.size]).toEqual([expected.length, 1]);
});

test('the cells of a grid hold boxes, whatever an object is placed by', async () => {
  const { canvas } = await selected(box(300, 300, { originX: 'center', originY: 'center' }));
  await canvas.quorrinAddGrid(1, 2);
  // The boxes start at 0 and 200; the stored places are their centres, 100 and 300.
  expect(places(canvas)).toEqual([
    [100, 50],
    [300, 50],
  ]);
});

test.each([
  [[100, 100], [20], [[300, 100]]],
  [[700, 100], [20.7], [[500, 100]]],
  [[400, 100], [10], [[500, 100]]],
  [
    [100, 600],
    [20, 10],
    [
      [300, 600],
      [100, 520],
      [300, 520],
    ],
  ],
  [[100, 100], [], []],
] as const)('copies an object at %j into the other half by %j', async ([left, top], shares, copies) => {
  // Twenty percent of 1000 is 200. A box centred at 200 goes right to 300, one centred at 800 goes
  // left to 500, and one exactly on the middle goes right. 20.7 counts as 20.
  const { canvas, changes } = await selected(box(left, top));
  await canvas.quorrinCreateSymmetry(...(shares as readonly number[] as [number?, number?]));
  expect([places(canvas), changes()]).toEqual([[[left, top], ...copies], 1]);
  expect(canvas.getActiveObject()!.id).toBe('rect');
});

test('copies of a selection are stored where they are seen', async () => {
  const { canvas } = await selected(box(0, 0), box(0, 300, { id: 'other' }));
  await canvas.quorrinCreateSymmetry(50);
  const stored = canvas.toObject().objects.slice(2);
  // Inside a selection Fabric measures places from its centre, so the copies must be turned back
  // into page places: 0 + 500 across, heights unchanged.
  expect(stored.map(({ left, top }: { left: number; top: number }) => [left, top])).toEqual([
    [500, 0],
    [500, 300],
  ]);
});

test('without a selection both say what is missing', async () => {
  const { canvas } = await drawPage([box(0, 0)]);
  await expect(canvas.quorrinAddGrid(2, 2)).rejects.toThrow('Select');
  await expect(canvas.quorrinCreateSymmetry(20)).rejects.toThrow('Select');
});

test('grid lines stand above everything, as thin as a screen pixel, and are not stored', async () => {
  const { canvas } = await drawPage([box(0, 0), box(50, 50, { id: 'other' })], {
    width: 500,
    height: 400,
    zoom: 2,
  });
  canvas.fire('qtv_grid_lines_updated', { is_show: true, v: [100], h: [], color: '#000000' });
  canvas.fire('qtv_grid_lines_updated', { is_show: true, v: [100], h: [50] });
  canvas.bringObjectToFront(canvas.getItem('rect')!);
  // The object brought to the front would cover the lines until this event lifts them again.
  canvas.fire('qtv_sorted', {});
  const lines = canvas.getObjects().slice(2);
  // At zoom 2 a line is 1 / 2 = 0.5 wide. Just two lines are expected, so the second event
  // replaces the first one's.
  expect(lines).toMatchObject([
    { stroke: '#000000', strokeWidth: 0.5, x1: 100.5, y2: 400 },
    { stroke: '#000000', x2: 500, y2: 50.5 },
  ]);
  expect(canvas.toObject().objects).toHaveLength(2);
  canvas.fire('qtv_grid_lines_updated', { is_show: false, v: [100], h: [] });
  expect(canvas.getObjects()).toHaveLength(2);
});
