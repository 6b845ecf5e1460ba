import { expect, test } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import type { SceneCanvas } from '../contracts.ts';
import { layGuides } from './page-guides.ts';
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

test.each([
  ['across', [541, 130], { x: 540, y: 100 }],
  ['down', [130, 323], { x: 100, y: 320 }],
] as const)('with Shift a drag goes straight %s, whatever lies near', async (_way, to, centre) => {
  const others = [
    rectangle({ id: 'beside', left: 82, top: 400, width: 200, height: 40 }),
    rectangle({ id: 'below', left: 700, top: 82, width: 40, height: 258 }),
  ];
  const { canvas } = await drawPage([square(80, 80), ...others], { width: 1080, height: 206 });
  canvas.selectObject('moved');
  drag(canvas, [[100, 100], [110, 110], to], { shiftKey: true }, false);
  expect(canvas.getItem('moved')!.getCenterPoint()).toMatchObject(centre);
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

test('gaps come out equal, and are marked', async () => {
  const others = [rectangle({ id: 'a', left: 200, top: 300 }), rectangle({ id: 'b', left: 446, top: 300 })];
  const { canvas, centre } = await moved([375, 337], {}, ...others);
  expect(centre.x).toBe(373);
  // Each gap with its two ticks.
  expect(canvas.wrapperEl.querySelectorAll('.canvas-guide').length).toBeGreaterThanOrEqual(6);
});

/** Drags a handle of the square, which reaches from 80 to 120 both ways, and answers how large it is then. */
async function stretched(corner: 'br' | 'mr' | 'ml', to: [number, number], more = {}) {
  const other = rectangle({ id: 'other', left: 300, top: 400, width: 100, height: 50 });
  const { canvas } = await drawPage([square(80, 80, more), other], { width: 1080, height: 800 });
  canvas.selectObject('moved');
  const object = canvas.getItem('moved')!;
  const { x, y } = object.oCoords[corner]!;
  // With an outline the library takes some moves to reach the pointer.
  drag(canvas, [[x, y], [x + 20, y + 20], to, to, to, to], {}, false);
  canvas.renderAll();
  const { left, top, width, height } = object.getBoundingRect();
  return { canvas, box: [left, top, width, height].map(Math.round) };
}

test.each([
  ['a side to the edge of another', 'mr', [297, 100], [80, 80, 220, 40]],
  ['a side to the middle of the page', 'mr', [543, 100], [80, 80, 460, 40]],
  ['a side to the edge of the page', 'ml', [3, 100], [0, 80, 120, 40]],
  ['a corner, which keeps the proportions', 'br', [299, 297], [80, 80, 220, 220]],
  ['nothing in reach', 'mr', [250, 100], [80, 80, 170, 40]],
] as const)('an edge that is dragged lines up: %s', async (_case, corner, to, box) => {
  expect((await stretched(corner, [...to])).box).toEqual(box);
});

test('a uniform outline stays as thick as it is when an edge lines up', async () => {
  const { box, canvas } = await stretched('mr', [297, 100], { strokeWidth: 10, strokeUniform: true });
  expect(box[0]! + box[2]!).toBe(300);
  expect(guides(canvas, 200, 5).x).toEqual([300]);
});

test('a turned object comes to straight angles and says how far it is turned', async () => {
  const { canvas } = await drawPage([square(280, 280)], { width: 1080, height: 800 });
  canvas.selectObject('moved');
  const { x, y } = canvas.getItem('moved')!.oCoords.mtr!;
  drag(
    canvas,
    [
      [x, y],
      [x - 20, y],
      [300 - 100, 302],
    ],
    {},
    false,
  );
  canvas.renderAll();
  expect([
    canvas.getItem('moved')!.angle,
    canvas.wrapperEl.querySelector('.canvas-label')?.textContent,
  ]).toEqual([270, '270°']);
});

test('with Shift an object turns in steps of 15°', async () => {
  const { canvas } = await drawPage([square(280, 280)], { width: 1080, height: 800 });
  canvas.selectObject('moved');
  const { x, y } = canvas.getItem('moved')!.oCoords.mtr!;
  const turnTo = (degrees: number, held: object): number => {
    const angle = ((degrees - 90) * Math.PI) / 180;
    const to: [number, number] = [300 + 100 * Math.cos(angle), 300 + 100 * Math.sin(angle)];
    drag(canvas, [[x, y], [x + 5, y], to], held, false);
    const turned = canvas.getItem('moved')!.angle;
    canvas.endCurrentTransform();
    canvas.getItem('moved')!.rotate(0);
    canvas.getItem('moved')!.setCoords();
    return Math.round(turned);
  };
  expect([turnTo(37, { shiftKey: true }), turnTo(37, {})]).toEqual([30, 37]);
});

test('guides and grid lines draw what is dragged, unless another element has taken it', async () => {
  const { canvas } = await drawPage([square(80, 80)], { width: 1080, height: 800 });
  layGuides(canvas, () => ({ v: [250], h: [], grid: 50 }));
  canvas.selectObject('moved');
  drag(
    canvas,
    [
      [100, 100],
      [110, 110],
      [228, 333],
    ],
    {},
    false,
  );
  expect(canvas.getItem('moved')!.getBoundingRect()).toMatchObject({ left: 210, top: 310 });
});
