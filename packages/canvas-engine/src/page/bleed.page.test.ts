import { expect, test } from 'vitest';
import { drawPage, PAGE, pixel, rectangle } from '../../testing/page.ts';

test('the bleed lines stand inside the edges, above everything, and are never saved', async () => {
  const objects = [rectangle({ left: 0, top: 0, width: 600, height: 400 })];
  const page = { width: 600, height: 400, objects, bleed: true, bleedValue: 18 };
  const { engine, canvas } = await drawPage(objects, page);
  canvas.renderAll();
  const isDark = (x: number, y: number) => pixel(canvas, x, y)[0]! < 200;
  expect([isDark(18, 200), isDark(582, 200), isDark(300, 18), isDark(300, 382)]).toEqual([
    true,
    true,
    true,
    true,
  ]);
  expect([canvas.getObjects().at(-1)!.selectable, canvas.toObject().objects.length]).toEqual([false, 1]);
  await engine.update({ ...PAGE, ...page });
  expect(canvas.getObjects()).toHaveLength(2);
  await engine.update({ ...PAGE, ...page, bleed: false });
  expect(canvas.getObjects()).toHaveLength(1);
});
