import { expect, test, vi } from 'vitest';
import { drawPage, PAGE, pixel, rectangle } from '../testing/page.ts';
import { picture } from '../testing/records.ts';
import { Canvas } from './canvas.ts';

const RED = [255, 0, 0, 255];
const WHITE = [255, 255, 255, 255];

test('draws a page, then another into the same canvas', async () => {
  const { engine, canvas } = await drawPage([rectangle()]);
  expect([window.quorrinCanvas, window.quorrinEngine]).toEqual([canvas, engine]);
  expect([pixel(canvas, 15, 25), pixel(canvas, 300, 200)]).toEqual([RED, WHITE]);
  const changed = vi.fn();
  canvas.on('qtv:data_changed', changed);
  await engine.update({ ...PAGE, width: 200, height: 100, zoom: 2, objects: [rectangle({ left: 50 })] });
  expect([canvas.width, canvas.height, canvas.getZoom()]).toEqual([400, 200, 2]);
  expect([pixel(canvas, 15, 45), pixel(canvas, 110, 45)]).toEqual([WHITE, RED]);
  expect(changed).not.toHaveBeenCalled();
});

test('a page without elements shows its background', async () => {
  const { canvas } = await drawPage([], { background: '#ff0000' });
  expect(pixel(canvas, 200, 100)).toEqual(RED);
});

test('a background picture without a type is a picture', async () => {
  const backgroundImage = { src: picture(200, 100), left: 0, top: 0, scaleX: 2, scaleY: 2 };
  const { canvas } = await drawPage([], { backgroundImage });
  expect([pixel(canvas, 10, 10), pixel(canvas, 300, 150)]).toEqual([
    [255, 136, 0, 255],
    [51, 102, 153, 255],
  ]);
});

test('a reload keeps size and zoom, and shares no record with the snapshot', async () => {
  const { engine, canvas } = await drawPage([], { zoom: 0.5 });
  const snapshot = { objects: [rectangle({ qtvStyles: { strokeLayers: [] } })], background: '#ffffff' };
  const before = structuredClone(snapshot);
  await engine.reloadCanvas({ ...snapshot, width: 999 });
  canvas.getObjects()[0]!.qtvStyles!.strokeLayers!.push({ width: 3 });
  expect([canvas.width, canvas.getZoom(), snapshot]).toEqual([200, 0.5, before]);
});

test('a new size is drawn at once', async () => {
  const { engine, canvas } = await drawPage([rectangle()]);
  engine.setDimensions({ width: 1000, height: 800, zoom: 0.5 });
  expect(pixel(canvas, 7, 12)).toEqual(RED);
  expect([canvas.width, canvas.height, canvas.getZoom()]).toEqual([500, 400, 0.5]);
  expect([canvas.qtv_canvas_width, canvas.qtv_canvas_height]).toEqual([1000, 800]);
});

test('a new zoom keeps the page and its margin', async () => {
  const { engine, canvas } = await drawPage([], {}, { pageMargin: 40 });
  engine.setZoom(0.5);
  expect([canvas.width, canvas.height]).toEqual([280, 230]);
  expect(canvas.viewportTransform).toEqual([0.5, 0, 0, 0.5, 40, 40]);
});

test('an element is added where it was dropped, and selected', async () => {
  const { engine, canvas } = await drawPage([], { zoom: 2 }, { pageMargin: 40 });
  const { left, top } = canvas.calcOffset();
  const event = { clientX: left + 240, clientY: top + 190 };
  const added = await engine.addNewElement({ type: 'textbox', text: '', offsetX: 20, offsetY: 10 }, event);
  expect(added).toMatchObject({ left: 90, top: 70, text: 'Enter text here...' });
  expect(canvas.getActiveObject()).toBe(added);
});

test('a failed load reaches the caller, and the canvas still draws what is added', async () => {
  const { engine, canvas } = await drawPage();
  vi.spyOn(canvas, 'add').mockImplementationOnce(() => {
    throw new Error('too many');
  });
  await expect(engine.update({ ...PAGE, objects: [rectangle()] })).rejects.toThrow('too many');
  expect(canvas.renderOnAddRemove).toBe(true);
});

test('installing the hooks again changes no class', () => {
  Canvas.registerHooks();
  const operations = () => {
    const canvas = Object.getPrototypeOf(window.quorrinCanvas!);
    return [canvas._checkTarget, canvas._discardActiveObject, canvas.isTargetTransparent];
  };
  const before = operations();
  Canvas.registerHooks();
  expect(operations()).toEqual(before);
});
