import type { Path } from '@vantelle/canvas-engine/scene';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { box } from '../../../../testing/board.fixture.ts';
import { drawingOf } from '../../page/drawings/drawing-record.ts';
import { drawingBoard, type Corner } from './drawing.fixture.ts';
import { Choosing } from '../../page/arranging/choosing.ts';

const LOOP: Corner[] = Array.from({ length: 40 }, (_, index) => {
  const angle = (index / 39) * 2 * Math.PI;
  return [200 + 60 * Math.cos(angle), 150 + 60 * Math.sin(angle)];
});

test('a stroke lies where it was drawn, is one step, and Escape ends drawing', async () => {
  const { openPage, tools, drag, takeUp } = await drawingBoard(box('box'));
  openPage.use(Choosing).selectLayer('box');
  await takeUp('Marker');
  expect(openPage.selection()).toBeNull();
  drag([
    [50, 100],
    [150, 100],
    [150, 200],
  ]);
  const [, stroke] = openPage.pageElements();
  expect(stroke).toMatchObject({ type: 'path', qtvName: 'Drawing', stroke: '#7a2b1d', strokeWidth: 12 });
  const { left, top, width, height } = stroke!.getBoundingRect();
  expect([left, top, left + width, top + height].map(Math.round)).toEqual([44, 94, 156, 206]);
  expect([drawingOf(stroke), openPage.selection()]).toEqual([{ pen: 'marker', n: 1 }, null]);
  await openPage.undo();
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([1, false]);
  await userEvent.keyboard('{Escape}');
  await vi.waitFor(() => expect(tools.name()).toBeNull());
  drag([
    [60, 100],
    [90, 100],
  ]);
  expect(openPage.pageElements()).toHaveLength(1);
});

test('a long stroke is on the page at once, and its ink stays until the page shows it', async () => {
  const { openPage, press, point, takeUp } = await drawingBoard();
  await takeUp('Crayon');
  const canvas = openPage.canvas!;
  const layers = (): number => canvas.wrapperEl.querySelectorAll(':scope > div').length;
  const isShown = (): boolean => {
    const [zoom, , , , left, top] = canvas.viewportTransform;
    const [x, y] = [260 * zoom + left, 150 * zoom + top].map((at) => at * canvas.getRetinaScaling());
    return canvas.getContext().getImageData(x!, y!, 1, 1).data[2]! < 150;
  };
  const none = layers();
  const scribble = (): void => {
    press(Array.from({ length: 20 }, () => LOOP).flat());
    point('pointerup', LOOP.at(-1)!);
  };
  scribble();
  expect([openPage.pageElements().length, layers(), isShown()]).toEqual([1, none + 1, false]);
  await vi.waitFor(() => expect([layers(), isShown()]).toEqual([none, true]));
  scribble();
  await openPage.undo();
  await vi.waitFor(() => expect([openPage.pageElements().length, layers()]).toEqual([1, none]));
});

test('a stroke that is under way when the page is turned stays on its page, and one that is stored meanwhile goes on', async () => {
  const { openPage, press, point, takeUp } = await drawingBoard();
  await takeUp('Pen');
  press(LOOP.slice(0, 10));
  openPage.finishMaking();
  point('pointermove', LOOP[20]!);
  openPage.changeDesign((store) => store.addPage());
  point('pointermove', LOOP[30]!);
  point('pointerup', LOOP[30]!);
  await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
  expect(openPage.store.document()!.pages.map(({ elements }) => elements.length)).toEqual([2, 0]);
});

test('another pen that is taken during a stroke counts from the next one', async () => {
  const { openPage, press, point, drag, takeUp } = await drawingBoard();
  await takeUp('Pen');
  press(LOOP.slice(0, 10));
  await takeUp('Eraser');
  await takeUp('Marker');
  point('pointermove', LOOP[20]!);
  point('pointerup', LOOP[20]!);
  drag(LOOP.slice(20));
  expect(openPage.pageElements().map((stroke) => drawingOf(stroke)?.pen)).toEqual(['pen', 'marker']);
});

test('a rough circle becomes a circle; undo brings back the rough one first', async () => {
  const { openPage, pens, drag, takeUp } = await drawingBoard();
  await takeUp('Pen');
  pens.tidy.set(true);
  drag(LOOP);
  const shape = () => drawingOf(openPage.pageElements()[0])?.shape;
  expect(shape()).toBe('circle');
  await openPage.undo();
  expect([openPage.pageElements().length, shape()]).toEqual([1, undefined]);
  await openPage.undo();
  expect(openPage.pageElements()).toHaveLength(0);
});

test('a pen that rests at the end of a stroke makes it a shape, until it moves on', async () => {
  const { openPage, press, point, takeUp } = await drawingBoard();
  await takeUp('Pen');
  const rest = () => new Promise((resolve) => setTimeout(resolve, 600));
  press(LOOP);
  await rest();
  point('pointermove', [280, 150]);
  point('pointerup', [280, 150]);
  press(LOOP);
  await rest();
  point('pointerup', LOOP.at(-1)!);
  expect(openPage.pageElements().map((stroke) => drawingOf(stroke)?.shape)).toEqual([undefined, 'circle']);
});

test('lines follow the pressure of a stylus, and only that', async () => {
  const { openPage, drag, takeUp } = await drawingBoard();
  await takeUp('Pen');
  const line: Corner[] = [
    [50, 50],
    [150, 50],
  ];
  drag(line, { pointerType: 'pen', pressure: 1 });
  drag(line, { pointerType: 'mouse', pressure: 0.5 });
  await takeUp('Crayon');
  drag(line, { pointerType: 'pen', pressure: 1 });
  const strokes = openPage.pageElements();
  expect(strokes.map((stroke) => [!!drawingOf(stroke)?.pressure, !!stroke.fill])).toEqual([
    [true, true],
    [false, false],
    [false, false],
  ]);
});

test('mirrored copies are one drawing', async () => {
  const { openPage, pens, drag, takeUp } = await drawingBoard();
  await takeUp('Pen');
  pens.mirror.set('lr');
  drag([
    [50, 50],
    [100, 80],
  ]);
  pens.mirror.set('radial8');
  drag([
    [50, 50],
    [100, 80],
  ]);
  const [mirrored, star] = openPage.pageElements() as Path[];
  const starts = (path: Path) => path.path.filter(([command]) => command === 'M');
  expect(starts(mirrored!)).toEqual([
    ['M', 50, 50],
    ['M', 350, 50],
  ]);
  expect([starts(star!).length, drawingOf(star)?.mirror]).toEqual([8, 'radial8']);
});
