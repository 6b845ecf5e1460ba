import type { LineArt } from '@vantelle/artwork';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { Path } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, sceneText } from '../../../../testing/board.fixture.ts';
import type { OpenPage } from '../open-page.ts';
import { LineArtDrawing } from './line-art-drawing.ts';
import { Lines } from './lines.ts';
import { Choosing } from '../arranging/choosing.ts';

const ARROW: LineArt = {
  id: 'arrow',
  name: 'Line arrow',
  tags: '',
  body: 'straight',
  start: 'none',
  end: 'arrow',
  dash: 'solid',
};

const sizeOf = (element: SceneObject) => {
  const { w, h } = element.qtvStyles!.lineArt as { w: number; h: number };
  return [w, h, element.scaleX, element.scaleY];
};

/** What the pointer does when it lets go of a handle with Shift held down. */
function scale(openPage: OpenPage, scaleX: number, scaleY: number): void {
  const target = openPage.activeObject()!;
  const centre = target.getCenterPoint();
  target.set({ scaleX, scaleY });
  target.setPositionByOrigin(centre, 'center', 'center');
  openPage.canvas!.fire('object:modified', { target, action: 'scale' } as never);
}

const wavesOf = (element: SceneObject): string =>
  (element as unknown as Path).path.map(([command]) => command).join('');

test.each([
  ['a curve', 'curve', [2, 0.5], [200, 15, 1, 1]],
  ['a curve that almost vanishes', 'curve', [0.01, 1], [10, 30, 1, 1]],
  ['a circle', 'loop', [2, 1], [120, 120, 1, 1]],
  ['a circle that is pulled down', 'loop', [1, 2], [120, 120, 1, 1]],
] as const)('%s is drawn anew when it was scaled, as one step', async (_name, body, scales, expected) => {
  const { openPage } = await board([]);
  openPage.use(LineArtDrawing).addLineArt({ ...ARROW, body, end: 'none' });
  const centre = openPage.activeObject()!.getCenterPoint();
  const before = sceneText(openPage);
  scale(openPage, scales[0], scales[1]);
  const piece = openPage.activeObject()!;
  expect(sizeOf(piece)).toEqual(expected);
  // Its box is as high as it is, and not higher.
  if (body === 'curve') expect(piece.height).toBeCloseTo(expected[1], 0);
  expect(piece.getCenterPoint().distanceFrom(centre)).toBeLessThan(0.01);
  await openPage.undo();
  expect(sceneText(openPage)).toBe(before);
});

test('a course and ends are changed in place, and dashes leave the ends whole', async () => {
  const { openPage } = await board([]);
  openPage.use(LineArtDrawing).addLineArt(ARROW);
  openPage.use(LineArtDrawing).setLineArt({ body: 'elbow', start: 'dot' });
  expect([openPage.selection()!.lineArt, sizeOf(openPage.activeObject()!)]).toEqual([
    { body: 'elbow', start: 'dot', end: 'arrow' },
    [100, 45, 1, 1],
  ]);
  openPage.use(Lines).setLineStyle('dashed');
  openPage.use(Lines).setLineWidth(4);
  const { strokeDashArray, strokeLineCap } = openPage.activeObject()!;
  expect([strokeDashArray, strokeLineCap]).toEqual([[12, 8], 'round']);
  const pieces = (openPage.activeObject() as unknown as Path).path;
  const longest = pieces.slice(4).map(([command, x, y], index) => {
    const [, fromX, fromY] = pieces[index + 3]!;
    return command === 'L' ? Math.hypot(Number(x) - Number(fromX), Number(y) - Number(fromY)) : 0;
  });
  expect(Math.max(...longest)).toBeLessThanOrEqual(12);
});

test('members of a selection and of a group keep the form of their ends, too', async () => {
  const { openPage } = await board([box('a')]);
  openPage.use(LineArtDrawing).addLineArt(ARROW);
  const { id } = openPage.selection()!;
  openPage.use(Choosing).selectLayers(['a', id]);
  scale(openPage, 2, 2);
  openPage.use(Choosing).selectLayer(id);
  const [width, , ...scales] = sizeOf(openPage.find(id)!);
  expect(width).toBeCloseTo(200);
  for (const side of scales) expect(side).toBeCloseTo(1);
});

test('a record of a stranger that makes no sense leaves the path alone', async () => {
  const art = { body: 'curve', start: 'none', end: 'arrow', h: 4 };
  const path = { type: 'path', path: 'M0 0L90 0', fill: null, stroke: '#000000', strokeWidth: 4 };
  const { openPage } = await board([
    box('long', { ...path, qtvStyles: { lineArt: { ...art, w: 1e12 } } }),
    box('odd', { ...path, qtvStyles: { lineArt: { ...art, w: 90, body: 'constructor' } } }),
  ]);
  for (const id of ['long', 'odd']) {
    openPage.use(Choosing).selectLayer(id);
    openPage.use(LineArtDrawing).setLineArt({ end: 'dot' });
    expect([openPage.selection()!.lineArt, wavesOf(openPage.find(id)!)]).toEqual([null, 'ML']);
  }
});

test('lines and tables are measured by the page, and each is one step', async () => {
  const { openPage } = await board([]);
  openPage.use(Lines).addLine('dashed');
  openPage.use(Lines).addTable(2, 40);
  expect(openPage.pageElements().map(({ qtvName, width, height }) => [qtvName, width, height])).toEqual([
    ['Dashed line', 100, 0],
    ['Table', 180, 108],
  ]);
  expect([openPage.selection()!.table, openPage.pageElements()[0]!.strokeDashArray]).toEqual([
    { rows: 2, cols: 30 },
    [12, 8],
  ]);
  await openPage.undo();
  expect(openPage.pageElements()).toHaveLength(1);
});
