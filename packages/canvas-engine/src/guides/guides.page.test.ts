import { expect, test } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import type { SceneCanvas } from '../contracts.ts';
import { snappedAxes } from './snapped-axes.ts';

const square = (left: number, top: number, more: object = {}) =>
  rectangle({ id: 'moved', left, top, width: 40, height: 40, ...more });

/** Where guides cross a row and a column of the canvas element. */
function guides(canvas: SceneCanvas, row: number, column: number) {
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const boxes = [...canvas.wrapperEl.querySelectorAll('.canvas-guide')].map((guide) => {
    const box = guide.getBoundingClientRect();
    return new DOMRect(box.left - left, box.top - top, box.width, box.height);
  });
  const isPainted = (x: number, y: number) =>
    boxes.some((box) => box.left <= x && x < box.right && box.top <= y && y < box.bottom);
  return {
    x: Array.from({ length: canvas.width }, (_, x) => x).filter((x) => isPainted(x, row)),
    y: Array.from({ length: canvas.height }, (_, y) => y).filter((y) => isPainted(column, y)),
  };
}

/** Drags the square by its middle, which starts at (100, 100), and keeps the button down. */
async function moved(to: [number, number], page = {}, ...others: ReturnType<typeof rectangle>[]) {
  const { canvas } = await drawPage([square(80, 80), ...others], { width: 1080, height: 800, ...page });
  canvas.selectObject('moved');
  drag(canvas, [[100, 100], [110, 110], to], {}, false);
  canvas.renderAll();
  return { canvas, centre: canvas.getItem('moved')!.getCenterPoint() };
}

test.each([
  [1080, 544, 540],
  [1080, 545, 545],
  [1080, 536, 540],
  [1081, 537, 540.5],
  [1081, 536, 536],
])('on a page %d wide an object at %d comes to %d', async (width, to, centre) => {
  expect((await moved([to, 200], { width })).centre.x).toBe(centre);
});

test('shows the middle of the page while the object is there, beside the margin and at any zoom', async () => {
  const { canvas } = await drawPage(
    [square(80, 80)],
    { width: 1000, height: 800, zoom: 0.5 },
    { pageMargin: 40 },
  );
  canvas.selectObject('moved');
  drag(
    canvas,
    [
      [100, 100],
      [300, 300],
      [500, 300],
    ],
    {},
    false,
  );
  canvas.renderAll();
  expect(guides(canvas, 200, 5)).toEqual({ x: [290], y: [] });
  expect(guides(canvas, 45, 290).y).toEqual(Array.from({ length: 400 }, (_, y) => y + 40));
  drag(canvas, [[500, 300]]);
  canvas.renderAll();
  expect(guides(canvas, 200, 290)).toEqual({ x: [], y: [] });
});

test('the middle of the page comes first, other elements take what it leaves', async () => {
  const other = rectangle({ id: 'other', left: 522, top: 300, width: 200, height: 40 });
  const { canvas, centre } = await moved([541, 323], {}, other);
  expect(centre).toMatchObject({ x: 540, y: 320 });
  expect(guides(canvas, 250, 700)).toEqual({ x: [540], y: [300, 340] });
});

test('a host that snaps later learns which axes are taken', async () => {
  const { canvas } = await drawPage([square(80, 80)], { width: 1080, height: 800 });
  const heard: object[] = [];
  canvas.on('object:moving', (move) => void heard.push({ ...snappedAxes(move) }));
  canvas.selectObject('moved');
  drag(canvas, [
    [100, 100],
    [300, 200],
    [541, 200],
  ]);
  expect(heard).toEqual([
    { x: false, y: false },
    { x: true, y: false },
  ]);
});

test('a move that no pointer makes is left alone', async () => {
  const { canvas } = await drawPage([square(519, 80)], { width: 1080, height: 800 });
  const target = canvas.getItem('moved')!;
  canvas.fire('object:moving', { target } as never);
  canvas.renderAll();
  expect([target.left, guides(canvas, 300, 5).x]).toEqual([519, []]);
});

test('nothing empty lies on the page during a drag, and what is painted there shows again after it', async () => {
  const { canvas } = await moved([300, 200]);
  expect(canvas.upperCanvasEl.style.opacity).toBe('0');
  drag(canvas, [[300, 200]]);
  canvas.renderAll();
  expect(canvas.upperCanvasEl.style.opacity).toBe('');
});
