import { afterEach, expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import type { SceneObject } from '../contracts.ts';
import { getControlIconBase, setControlIconBase } from './control-icons.ts';

afterEach(() => document.documentElement.style.removeProperty('--accent'));

test("the frame has the window's accent colour and lies on whole pixels", async () => {
  const { canvas } = await drawPage([rectangle({ left: 100.4, top: 100.3 })]);
  canvas.selectObject('rect');
  expect([99, 100, 101].map((x) => pixel(canvas, x, 112))).toContainEqual([47, 111, 237, 255]);
  document.documentElement.style.setProperty('--accent', 'light-dark(#008000, #00ff00)');
  canvas.renderAll();
  expect([99, 100, 101].map((x) => pixel(canvas, x, 112))).toContainEqual([0, 128, 0, 255]);
});

test.each([rectangle({ left: 100, top: 100 }), textbox({ left: 100, top: 100, width: 100, text: 'Hello' })])(
  'the rotation handle of a $type turns it wherever the handle is pressed',
  async (record) => {
    const { canvas } = await drawPage([record], { zoom: 2 });
    const [object] = canvas.getObjects() as [SceneObject];
    canvas.setActiveObject(object);
    const { y } = object.getCenterPoint();
    drag(canvas, [
      [154, 86],
      [154 + 86, y],
    ]);
    expect(object.angle).toBeGreaterThan(80);
  },
);

test.each([
  ['pellu://app/icons//', 'pellu://app/icons'],
  [undefined, ''],
])('the folder of the handles’ pictures: %s', (address, kept) => {
  setControlIconBase(address);
  expect(getControlIconBase()).toBe(kept);
});
