import { expect, test, vi } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { png } from '../../../testing/pictures.fixture.ts';
import { drag } from '@vantelle/canvas-engine/testing/pointer';
import { chooseClicked, copyDragged } from './click.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';

test('with several elements chosen, a click chooses the one it hits; a drag and Shift keep to all of them', async () => {
  const { openPage } = await board([
    box('left'),
    words('text', 'Hello', { left: 200 }),
    box('right', { left: 100 }),
  ]);
  const canvas = openPage.canvas!;
  canvas.on('mouse:up', (event) => chooseClicked(openPage, event));
  const press = (x: number, y: number, more: { to?: number; shiftKey?: boolean } = {}) => {
    const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
    const { to = x, shiftKey = false } = more;
    const send = (type: string, at: number, target: EventTarget = document) =>
      target.dispatchEvent(
        new MouseEvent(type, { clientX: left + at, clientY: top + y, shiftKey, bubbles: true }),
      );
    send('mousedown', x, canvas.upperCanvasEl);
    if (to !== x) send('mousemove', to);
    send('mouseup', to);
    return openPage.chosen().map(({ id }) => id);
  };
  const chooseAll = () => openPage.use(Choosing).selectAll();
  chooseAll();
  expect(press(125, 20)).toEqual(['right']);
  chooseAll();
  expect(press(80, 20)).toEqual([]);
  chooseAll();
  expect(press(125, 20, { shiftKey: true })).toEqual(['left', 'text']);
  chooseAll();
  // The handle in the corner lies on an element too.
  expect(press(0, 0)).toHaveLength(3);
  expect(press(125, 20, { to: 135 })).toHaveLength(3);
});

test('with Alt a copy goes where something is dragged, as one step, and is chosen; copies of it go on by that step', async () => {
  const { openPage } = await board([box('photo'), box('other', { left: 200 })]);
  const canvas = openPage.canvas!;
  const places = () => openPage.pageElements().map(({ left, top }) => [left, top]);
  const before = places();
  canvas.on('mouse:up:before', (event) => copyDragged(openPage, event));
  openPage.choose([openPage.find('photo')!]);
  const way = [
    [20, 20],
    [60, 120],
    [70, 130],
  ] as const;
  drag(canvas, way, { altKey: true });
  await vi.waitFor(() => expect(places()).toEqual([...before, [50, 110]]));
  expect(openPage.chosen()).toEqual([openPage.pageElements().at(-1)]);
  await openPage.use(PageClipboard).duplicate();
  expect(places()).toEqual([...before, [50, 110], [100, 220]]);
  await openPage.undo();
  await openPage.undo();
  expect(places()).toEqual(before);
});

test('with Alt a picture that is dragged over a mockup is moved, and leaves no copy', async () => {
  const picture = { type: 'image', qtvElementType: 'image', src: png(40, 40), height: 40 };
  const { openPage } = await board([
    box('mockup', { ...picture, left: 200, width: 100, qtvMockup: { mockup: 'mug' } }),
    box('photo', { ...picture, width: 40 }),
  ]);
  const canvas = openPage.canvas!;
  canvas.on('mouse:up:before', (event) => copyDragged(openPage, event));
  openPage.choose([openPage.find('photo')!]);
  const way = [
    [20, 20],
    [200, 20],
    [220, 20],
  ] as const;
  drag(canvas, way, { altKey: true });
  expect(openPage.pageElements().map(({ id, left }) => [id, left])).toEqual([
    ['mockup', 200],
    ['photo', 200],
  ]);
});
