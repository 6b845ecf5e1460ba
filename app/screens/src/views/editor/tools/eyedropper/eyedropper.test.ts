/*
 * Checks the eyedropper from the request to the copied look, on a real board with boxes side by
 * side. A test chooses elements, asks for the eyedropper, waits until the tool is in hand, and
 * then presses or cancels. What counts afterwards is the look of the elements, the choice and the
 * undo history.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { box } from '../../../../testing/board.fixture.ts';
import { drawingBoard } from '../draw/drawing.fixture.ts';
import { Eyedropper } from '../../page/looks/eyedropper.ts';
import { StyleClipboard } from '../../page/looks/style-clipboard.ts';
import { Choosing } from '../../page/arranging/choosing.ts';

const start = () =>
  drawingBoard(
    box('one', { opacity: 1 }),
    box('two', { left: 100 }),
    box('source', { left: 200, opacity: 0.5, fill: '#123456', stroke: '#00ff00', strokeWidth: 0 }),
  );

test('the eyedropper gives all chosen elements the look of another one, as one step', async () => {
  const { openPage, tools, drag } = await start();
  openPage.choose([openPage.find('one')!, openPage.find('two')!]);
  // Left edges are compared before and after, since a copied look must not move anything.
  const places = () => ['one', 'two'].map((id) => Math.round(openPage.find(id)!.getBoundingRect().left));
  const before = places();
  openPage.use(Eyedropper).startEyedropper();
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  // The press is repeated until the tool has answered it by putting itself down.
  await vi.waitFor(() => {
    drag([[220, 20]]);
    expect(tools.name()).toBeNull();
  });
  const opacities = () => openPage.pageElements().map(({ opacity }) => opacity);
  expect([opacities(), places(), openPage.chosen().length]).toEqual([[0.5, 0.5, 0.5], before, 2]);
  expect(openPage.pageElements().map(({ fill }) => fill)).toEqual(['#123456', '#123456', '#123456']);
  expect(openPage.use(StyleClipboard).styleClipboard()).toBeNull();
  // One undo brings both opacities from 0.5 back to 1 and leaves nothing more to undo, so the two
  // changes were a single step.
  await openPage.undo();
  expect([opacities(), places(), openPage.canUndo()]).toEqual([[1, 1, 0.5], before, false]);
});

test('Escape puts the eyedropper down; the choice stays', async () => {
  const { openPage, tools } = await start();
  // With nothing chosen there is nobody to receive a look, so the request is turned down.
  expect(openPage.use(Eyedropper).startEyedropper()).toBe(false);
  openPage.use(Choosing).selectLayer('one');
  expect(openPage.use(Eyedropper).startEyedropper()).toBe(true);
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  await vi.waitFor(async () => {
    // A layer that an earlier test has left open takes the first Escape.
    if (tools.name()) await userEvent.keyboard('{Escape}');
    expect([tools.name(), openPage.use(Eyedropper).eyedropping()]).toEqual([null, null]);
  });
  expect(openPage.selection()?.id).toBe('one');
});

test('a locked element under the eyedropper gives nobody its look', async () => {
  const { openPage, tools, drag } = await drawingBoard(
    box('under', { locked: true, selectable: false, fill: '#123456' }),
    box('one', { left: 100 }),
  );
  openPage.use(Choosing).selectLayer('one');
  openPage.use(Eyedropper).startEyedropper();
  await vi.waitFor(() => expect(tools.name()).toBe('eyedropper'));
  await vi.waitFor(() => {
    drag([[20, 20]]);
    expect(tools.name()).toBeNull();
  });
  // The tool has gone, yet there is no step to undo: the press on the locked box found nothing to
  // copy.
  expect(openPage.canUndo()).toBe(false);
});
