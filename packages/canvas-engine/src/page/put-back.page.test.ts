import { expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import type { SceneRecord } from '../canvas-helper.ts';
import type { SceneCanvas } from '../contracts.ts';

const snapshotOf = (canvas: SceneCanvas): SceneRecord => JSON.parse(JSON.stringify(canvas.toObject()));
const THREE = ['a', 'b', 'c'].map((id, index) => rectangle({ id, left: 10 + 100 * index, width: 50 }));

test('a reload makes only those elements anew that differ, wherever they stand in the stack', async () => {
  const { engine, canvas } = await drawPage(THREE);
  const [first, second, third] = canvas.getObjects();
  const snapshot = snapshotOf(canvas);
  const helper = await third!.clone();
  const dispose = vi.spyOn(second!, 'dispose');
  second!.set({ fill: '#0000ff' });
  canvas.remove(first!);
  canvas.sendObjectToBack(third!);
  canvas.add(Object.assign(helper, { excludeFromExport: true }));

  await engine.reloadCanvas(snapshot);
  expect(snapshotOf(canvas)).toEqual(snapshot);
  const now = canvas.getObjects();
  expect([now.length, now[1] === second, now[2] === third]).toEqual([3, false, true]);
  expect(dispose).toHaveBeenCalled();
  canvas.renderAll();
  expect([15, 115, 215].map((x) => pixel(canvas, x, 25))).toEqual(Array(3).fill([255, 0, 0, 255]));
  expect(canvas.renderOnAddRemove).toBe(true);
});

test('equal elements come back as many, and another background comes back too', async () => {
  const { engine, canvas } = await drawPage([THREE[0]!]);
  const one = snapshotOf(canvas);
  await engine.reloadCanvas({ ...one, objects: [one.objects[0]!, one.objects[0]!] });
  expect(new Set(canvas.getObjects()).size).toBe(2);
  await engine.reloadCanvas({ ...one, background: '#00ff00' });
  expect([canvas.getObjects().length, pixel(canvas, 300, 200)]).toEqual([1, [0, 255, 0, 255]]);
});

test('an element that can’t be read comes back with its record', async () => {
  const { engine, canvas } = await drawPage(THREE);
  const broken = { ...snapshotOf(canvas), objects: [rectangle({ type: 'unheard' })] };
  await engine.reloadCanvas(broken);
  expect(snapshotOf(canvas)).toEqual(broken);
});
