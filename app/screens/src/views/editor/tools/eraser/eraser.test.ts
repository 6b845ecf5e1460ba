/*
 * Drives the eraser through the whole editor with real pointer events and then reads the elements
 * that are left. The tests cover whole strokes, the single stroke taken by a click, cuts in the
 * middle of a line, drawings that are scaled and turned, and closed lines. Most of the numbers
 * expected follow from the rubber's reach and the width of the line.
 */
import type { Path } from '@vantelle/canvas-engine/scene';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { box } from '../../../../testing/board.fixture.ts';
import { drawingOf } from '../../page/drawings/drawing-record.ts';
import { drawingBoard, type Corner } from '../draw/drawing.fixture.ts';

/**
 * The drawing record is what lets the eraser touch an element; a plain box has none. The record
 * starts with a shape so that a test can see it go.
 */
const stroke = (id: string, path: string, more: object = {}): ElementRecord =>
  box(id, {
    type: 'path',
    path,
    fill: '',
    stroke: '#000000',
    strokeWidth: 4,
    strokeLineCap: 'round',
    originX: 'center',
    originY: 'center',
    perPixelTargetFind: true,
    qtvStyles: { drawing: { pen: 'pen', n: 1, shape: 'line' } },
    ...more,
  });

/**
 * One curve whose points all lie at the same height: it looks like a straight line from 50 to 350,
 * yet is cut as a curve.
 */
const LEVEL = (y: number): ElementRecord =>
  stroke(`at ${y}`, `M 50 ${y} C 100 ${y} 300 ${y} 350 ${y}`, { left: 200, top: y });

/**
 * Straight down through the heights 80, 100 and 120.
 */
const rubAt = (x: number): Corner[] => [
  [x, 60],
  [x, 140],
];

test('the eraser takes whole strokes, several with one press, and nothing else', async () => {
  // It lies on the way of the rubber too, so it is the lock alone that keeps it.
  const locked = { ...LEVEL(120), id: 'locked', locked: true };
  const { openPage, drag, takeUp } = await drawingBoard(
    box('box', { left: 180, top: 70 }),
    LEVEL(80),
    LEVEL(100),
    locked,
  );
  await takeUp('Eraser');
  drag(rubAt(200));
  expect(openPage.pageElements().map(({ id }) => id)).toEqual(['box', 'locked']);
  await openPage.undo();
  // A single undo brings both strokes back and leaves nothing more to undo: the press was one
  // step.
  expect([openPage.pageElements().length, openPage.canUndo()]).toEqual([4, false]);
});

test('a click on strokes that lie on each other takes the uppermost', async () => {
  const { openPage, drag, takeUp } = await drawingBoard(LEVEL(100), { ...LEVEL(101), id: 'upper' });
  await takeUp('Eraser');
  drag([
    [200, 100],
    [201, 100],
  ]);
  expect(openPage.pageElements().map(({ id }) => id)).toEqual(['at 100']);
});

test('part of a stroke is rubbed out under the rubber, and the rest stays where and as it was', async () => {
  const { openPage, pens, drag, takeUp } = await drawingBoard(LEVEL(100));
  await takeUp('Eraser');
  pens.changeEraser({ part: true, size: 20 });
  // Rubbing over the same place again must not widen the gap.
  for (let time = 0; time < 10; time++) drag(rubAt(200));
  const path = openPage.pageElements()[0] as Path;
  // The last two entries of a command are its end point, so this reads the x of each. The cuts lie
  // 12 from the middle at 200: 10 for the reach and 2 for half the line.
  const xs = path.path.map((step) => Math.round(Number(step.at(-2))));
  // Round ends fill the gap up to the rubber's own width.
  expect(xs).toEqual([50, 188, 212, 350]);
  expect(path.getCenterPoint()).toMatchObject({ x: 200, y: 100 });
  expect([path.strokeWidth, drawingOf(path)]).toEqual([4, { pen: 'pen', n: 1, erased: true }]);
});

test('a stretched and turned drawing keeps its width and its place', async () => {
  const turned = stroke('turned', 'M 0 0 L 100 0', { left: 200, top: 100, scaleX: 2, angle: 90 });
  const { openPage, pens, drag, takeUp } = await drawingBoard(turned);
  await takeUp('Eraser');
  pens.changeEraser({ part: true, size: 20 });
  drag([
    [180, 150],
    [220, 150],
  ]);
  const path = openPage.pageElements()[0] as Path;
  const { top, height } = path.getBoundingRect();
  expect([Math.round(top), Math.round(top + height), path.angle]).toEqual([-2, 202, 90]);
  // Turned by 90 degrees and twice as long, the line runs down the page from 0 to 200, so the
  // rubber at 150 meets its own x = 75. Some 12 page pixels to each side are about 6 of its own:
  // 69 and 81.
  expect(path.path.map((step) => Math.round(Number(step.at(-2))))).toEqual([0, 69, 81, 100]);
});

test('a closed line that is cut goes on where it began', async () => {
  const loop = stroke('loop', 'M 100 50 L 300 50 L 300 150 L 100 150 Z', { left: 200, top: 100 });
  const { openPage, pens, drag, takeUp } = await drawingBoard(loop);
  await takeUp('Eraser');
  pens.changeEraser({ part: true, size: 20 });
  drag([
    [300, 90],
    [300, 110],
  ]);
  // The cut splits the right side. What is left starts below the cut, goes round over the old
  // beginning and ends above it: one move and five lines, with no Z.
  expect((openPage.pageElements()[0] as Path).path.map(([command]) => command).join('')).toBe('MLLLLL');
});
