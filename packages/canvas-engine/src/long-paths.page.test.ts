import { expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../testing/page.ts';
import type { SceneCanvas } from './contracts.ts';

const pixels = (canvas: SceneCanvas): Uint8ClampedArray =>
  canvas.getContext().getImageData(0, 0, canvas.lowerCanvasEl.width, canvas.lowerCanvasEl.height).data;

test('a long drawing is seen while the page is zoomed, and sharp soon after', async () => {
  const path = Array.from({ length: 6000 }, (_, index) => [
    index ? 'L' : 'M',
    20 + index / 60,
    index % 2 ? 20 : 90,
  ]);
  const looks = { type: 'path', path, fill: '', stroke: '#aa0000', strokeWidth: 6 };
  const { canvas } = await drawPage([rectangle({ ...looks, left: 20, top: 20 })]);
  const [drawing] = canvas.getObjects();
  const bitmap = (): unknown => drawing!._cacheCanvas;
  const first = bitmap();
  canvas.setZoom(2);
  canvas.renderAll();
  expect([bitmap() === first, pixel(canvas, 150, 120)]).toEqual([true, [170, 0, 0, 255]]);
  await vi.waitFor(() => expect(bitmap()).not.toBe(first));
  canvas.renderAll();
  const piecewise = pixels(canvas);
  drawing!.dirty = true;
  canvas.renderAll();
  const atOnce = pixels(canvas);
  expect(piecewise.filter((value, index) => Math.abs(value - atOnce[index]!) > 40)).toHaveLength(0);
});
