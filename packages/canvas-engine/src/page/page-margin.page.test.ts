import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import { sizeWithMargin } from './page-margin.ts';
import { ActiveSelection } from '../scene.ts';

const WHITE = [255, 255, 255, 255];
const RED = [255, 0, 0, 255];

/** A page of 400 × 300 with 40 pixels around it, and a red box that sticks out at the left. */
const withMargin = (zoom = 1) =>
  drawPage(
    [rectangle({ left: -30, top: 100 }), rectangle({ id: 'inside', left: 200 })],
    { zoom },
    { pageMargin: 40 },
  );

const press = (canvas: { upperCanvasEl: HTMLElement }, x: number, y: number): MouseEvent => {
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  return new MouseEvent('mousedown', { clientX: left + x, clientY: top + y });
};

test('the page stands as a sheet in a larger element, in the place it had without a margin', async () => {
  const { canvas } = await withMargin(0.5);
  expect([canvas.width, canvas.height]).toEqual([280, 230]);
  expect(canvas.wrapperEl.style.margin).toBe('-40px');
  sizeWithMargin(canvas, 1000, 500, 0.5, 12.6);
  expect([canvas.width, canvas.height, canvas.viewportTransform[4]]).toEqual([526, 276, 13]);
  sizeWithMargin(canvas, 1000, 500, 0.5, 0);
  expect([canvas.width, canvas.height, canvas.wrapperEl.style.margin]).toEqual([500, 250, '']);
  expect(canvas.lowerCanvasEl.style.background).toBe('');
});

test('an element for a part of the page shows it where it lies, cut off at the edges of the page', async () => {
  const { engine, canvas } = await withMargin();
  engine.setConfig({ shownPart: ({ width }) => ({ left: width - 150, top: -30, width: 170, height: 100 }) });
  engine.setDimensions({ width: 400, height: 300, zoom: 2 });
  expect([canvas.width, canvas.height, canvas.wrapperEl.style.margin]).toEqual([
    170,
    100,
    '-30px -20px 530px 650px',
  ]);
  const [, inside] = canvas.getObjects();
  inside!.set({ left: 380 });
  inside!.setCoords();
  canvas.renderAll();
  expect([pixel(canvas, 100, 80), pixel(canvas, 120, 80)]).toEqual([WHITE, RED]);
  expect([pixel(canvas, 160, 80)[0], pixel(canvas, 120, 20)[0]]).toEqual([0, 0]);
});

test('the white sheet doesn’t shine through at an edge that lies within a pixel', async () => {
  const black = rectangle({ width: 400, height: 300, fill: '#000', strokeWidth: 0 });
  const { canvas } = await drawPage([black], { zoom: 0.335 }, { pageMargin: 40 });
  const [right, bottom] = [40 + 400 * 0.335, 40 + 300 * 0.335].map(Math.floor) as [number, number];
  for (const [x, y] of [
    [60, bottom - 1],
    [60, bottom],
    [right - 1, 60],
    [right, 60],
  ] as const)
    expect(pixel(canvas, x, y).slice(0, 3)).toEqual([0, 0, 0]);
});

test('only what is selected shows outside the page, faintly', async () => {
  const { canvas } = await withMargin();
  expect(pixel(canvas, 45, 145)).toEqual(RED);
  expect(pixel(canvas, 15, 145)[3]).toBe(0);
  const [out, inside] = canvas.getObjects();
  canvas.setActiveObject(out!);
  canvas.renderAll();
  expect(pixel(canvas, 18, 152)).toEqual([255, 0, 0, 77]);
  canvas.setActiveObject(new ActiveSelection([out!, inside!], { canvas }));
  canvas.renderAll();
  expect(pixel(canvas, 18, 152)).toEqual([255, 0, 0, 77]);
});

test('a picture of the page holds no faint parts and no shadow', async () => {
  const { canvas } = await withMargin();
  canvas.setActiveObject(canvas.getObjects()[0]!);
  const picture = canvas.toCanvasElement().getContext('2d')!;
  expect([...picture.getImageData(15, 160, 1, 1).data]).toEqual([0, 0, 0, 0]);
  expect([...picture.getImageData(300, 300, 1, 1).data]).toEqual(WHITE);
});

test('outside the page only what is selected can be picked', async () => {
  const { canvas } = await withMargin();
  const [out] = canvas.getObjects();
  expect(canvas.findTarget(press(canvas, 15, 145)).target).toBeUndefined();
  expect(canvas.findTarget(press(canvas, 45, 145)).target).toBe(out);
  canvas.setActiveObject(out!);
  expect(canvas.findTarget(press(canvas, 15, 145)).target).toBe(out);
});
