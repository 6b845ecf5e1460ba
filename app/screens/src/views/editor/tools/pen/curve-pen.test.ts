/*
 * Checks the curve pen through presses and keys on a real board: how points become a path, how
 * placing is taken back or dropped, and what finishes a curve. Until a curve is finished its
 * points live in the pen and the page has no element for them, so many tests first place points
 * and then look at what reached the page. The later tests cover the ways in which other work, such
 * as saving, undo or a change of page, meets a half-placed curve.
 */
import type { Path } from '@vantelle/canvas-engine/scene';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { DesignPages, DesignSaving, DesignTabs } from '../../open-designs/index.ts';
import { drawingOf } from '../../page/drawings/drawing-record.ts';
import { OpenPanel } from '../../sidebar/open-panel.ts';
import { drawingBoard, type Corner } from '../draw/drawing.fixture.ts';

const start = async () => {
  const board = await drawingBoard();
  await board.takeUp('Curve');
  const { openPage, drag } = board;
  return {
    ...board,
    /** Places points; those of a double click have to be placed by hand. */
    place: (...corners: Corner[]) => corners.forEach((corner) => drag([corner])),
    // Joins the path's steps into one text, so that a whole curve can be compared at once.
    curves: () =>
      openPage.pageElements().map((curve) => (curve as Path).path.map((step) => step.join(' ')).join(' ')),
  };
};

test('a curve goes through its points, bends where they were pulled, and is one step', async () => {
  const { openPage, place, drag, curves } = await start();
  place([50, 50]);
  // The pull from 150 50 to 150 90 gives the point the offset 0, 40. Its handles then lie at 150
  // 10 on the way in and 150 90 on the way out, as the path below shows.
  drag([
    [150, 50],
    [150, 90],
  ]);
  place([250, 50]);
  expect([curves(), openPage.canUndo()]).toEqual([[], false]);
  await userEvent.keyboard('{Enter}');
  expect(curves()).toEqual(['M 50 50 C 50 50 150 10 150 50 C 150 90 250 50 250 50']);
  expect(drawingOf(openPage.pageElements()[0])).toEqual({ pen: 'curve', n: 1 });
  await openPage.undo();
  expect([curves(), openPage.canUndo()]).toEqual([[], false]);
});

test('a press on the first point closes the curve, a double click leaves it open', async () => {
  const { place, curves } = await start();
  // The last press is about 3.6 page pixels from the first point, which at zoom 1 is within the 10
  // that close a curve. It adds no point of its own.
  place([50, 50], [150, 50], [150, 150], [53, 52]);
  // The repeated press counts as a double click: it finishes the curve with the two points it has,
  // without a Z.
  place([200, 200], [250, 200], [250, 200]);
  expect(curves()).toEqual([
    'M 50 50 C 50 50 150 50 150 50 C 150 50 150 150 150 150 C 150 150 50 50 50 50 Z',
    'M 200 200 C 200 200 250 200 250 200',
  ]);
});

test('points are taken back one by one, Escape drops the curve, and only then drawing ends', async () => {
  const { tools, place, curves } = await start();
  place([50, 50], [100, 50], [150, 50], [200, 50]);
  const count = (words: string) => expect.element(page.getByText(words, { exact: true })).toBeVisible();
  // Four points become two: both keys take back a point while a curve is being placed.
  await userEvent.keyboard('{Backspace}{Control>}z{/Control}');
  await count('2 points');
  await page.getByRole('button', { name: 'Take the last point back' }).click();
  await count('1 point');
  // A single point makes no curve, so Enter drops it and the page stays empty.
  await userEvent.keyboard('{Enter}');
  place([50, 50], [100, 50]);
  await userEvent.keyboard('{Escape}');
  expect([curves(), tools.name()]).toEqual([[], 'curve']);
  await userEvent.keyboard('{Escape}');
  await vi.waitFor(() => expect(tools.name()).toBeNull());
});

test.each<[string, (board: Awaited<ReturnType<typeof start>>) => unknown]>([
  ['another pen', ({ takeUp }) => takeUp('Marker')],
  ['the end of drawing', () => TestBed.inject(OpenPanel).close()],
  ['the way to another design', () => TestBed.inject(DesignSaving).board.beforeSwitch()],
])('%s finishes the curve with its own looks', async (_what, end) => {
  const board = await start();
  board.place([50, 50], [100, 50]);
  await end(board);
  await vi.waitFor(() => expect(board.curves()).toHaveLength(1));
  // The looks have to be those of the curve pen even where another pen has been taken up.
  expect(board.openPage.pageElements()[0]).toMatchObject({ stroke: '#0e7c66', strokeWidth: 4 });
});

test('files and links are made with the curve that is being placed', async () => {
  const { openPage, place } = await start();
  place([50, 50], [100, 50]);
  // The points have to become an element before the design is stored, or the stored page would be
  // empty.
  expect(await TestBed.inject(DesignTabs).bringUpToDate()).toBe(true);
  const stored = await TestBed.inject(PLATFORM_BRIDGE).loadDesign!('a');
  expect([stored.pages[0]!.elements.length, openPage.dirty()]).toEqual([1, false]);
});

test('undo takes back a curve that is being placed, and redo brings it finished', async () => {
  const { openPage, place, curves } = await start();
  place([50, 50], [100, 50]);
  // Redo can bring back only what has been a step, so undo has to finish the curve before taking
  // it back.
  await openPage.undo();
  expect(curves()).toEqual([]);
  await openPage.redo();
  expect(curves()).toEqual(['M 50 50 C 50 50 100 50 100 50']);
});

test('a curve stays on the page on which it was placed', async () => {
  const { openPage, place, curves } = await start();
  place([50, 50], [100, 50]);
  TestBed.inject(DesignPages).addPage();
  // A press places nothing while no page is shown, so the next points have to wait for the new
  // page.
  await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
  place([50, 150], [100, 150]);
  TestBed.inject(DesignTabs).goToPage(0);
  await vi.waitFor(() => expect(curves()).toEqual(['M 50 50 C 50 50 100 50 100 50']));
  // Going back to the first page finished the second curve too, on the page where it was placed.
  expect(openPage.store.document()!.pages.map(({ elements }) => elements.length)).toEqual([1, 1]);
});

test('who goes on to select things has the curve chosen', async () => {
  const { openPage, place } = await start();
  place([50, 50], [100, 50]);
  await userEvent.keyboard('a');
  expect(openPage.selection()).toMatchObject({ drawing: true, count: 1 });
});
