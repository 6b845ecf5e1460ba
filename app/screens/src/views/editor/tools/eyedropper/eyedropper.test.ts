import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { box } from '../../../../testing/board.fixture.ts';
import { drawingBoard } from '../draw/drawing.fixture.ts';
import { Eyedropper } from '../../page/operations/eyedropper.ts';
import { StyleClipboard } from '../../page/operations/style-clipboard.ts';
import { Choosing } from '../../page/operations/choosing.ts';

const start = () =>
  drawingBoard(
    box('one', { opacity: 1 }),
    box('two', { left: 100 }),
    box('source', { left: 200, opacity: 0.5, fill: '#123456', stroke: '#00ff00', strokeWidth: 0 }),
  );

test('the eyedropper gives all chosen elements the look of another one, as one step', async () => {
  const { bridge, tools, drag } = await start();
  bridge.chooseElements([bridge.find('one')!, bridge.find('two')!]);
  const places = () => ['one', 'two'].map((id) => Math.round(bridge.find(id)!.getBoundingRect().left));
  const before = places();
  bridge.use(Eyedropper).startEyedropper();
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  await vi.waitFor(() => {
    drag([[220, 20]]);
    expect(tools.name()).toBeNull();
  });
  const opacities = () => bridge.pageElements().map(({ opacity }) => opacity);
  expect([opacities(), places(), bridge.eachTarget().length]).toEqual([[0.5, 0.5, 0.5], before, 2]);
  expect(bridge.pageElements().map(({ fill }) => fill)).toEqual(['#123456', '#123456', '#123456']);
  expect(bridge.use(StyleClipboard).styleClipboard()).toBeNull();
  await bridge.undo();
  expect([opacities(), places(), bridge.canUndo()]).toEqual([[1, 1, 0.5], before, false]);
});

test('Escape puts the eyedropper down; the choice stays', async () => {
  const { bridge, tools } = await start();
  expect(bridge.use(Eyedropper).startEyedropper()).toBe(false);
  bridge.use(Choosing).selectLayer('one');
  expect(bridge.use(Eyedropper).startEyedropper()).toBe(true);
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  await vi.waitFor(async () => {
    // A layer that an earlier test has left open takes the first Escape.
    if (tools.name()) await userEvent.keyboard('{Escape}');
    expect([tools.name(), bridge.use(Eyedropper).eyedropping()]).toEqual([null, null]);
  });
  expect(bridge.selection()?.id).toBe('one');
});

test('a locked element under the eyedropper gives nobody its look', async () => {
  const { bridge, tools, drag } = await drawingBoard(
    box('under', { locked: true, selectable: false, fill: '#123456' }),
    box('one', { left: 100 }),
  );
  bridge.use(Choosing).selectLayer('one');
  bridge.use(Eyedropper).startEyedropper();
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  await vi.waitFor(() => {
    drag([[20, 20]]);
    expect(tools.name()).toBeNull();
  });
  expect(bridge.canUndo()).toBe(false);
});
