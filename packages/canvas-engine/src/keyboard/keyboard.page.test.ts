import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import type { EngineEvents } from '../events.ts';
import { MoveByArrowKey } from './move-by-arrow-key.ts';

const RIGHT = { key: 'ArrowRight', keyCode: 39 };

beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => {
  window.quorrinEngine?.events.remove();
  MoveByArrowKey.setZoomFit(1);
  vi.useRealTimers();
});

/** Presses a key; true when the window would have gone on to handle it. */
function press(init: KeyboardEventInit, target: HTMLElement = document.body): boolean {
  return target.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true, cancelable: true, ...init }));
}

async function selected(zoom = 1) {
  const { engine, canvas } = await drawPage([rectangle({ left: 10 })], { zoom });
  canvas.selectObject('rect');
  const heard: string[] = [];
  const events = ['qtv_undo', 'qtv_redo', 'qtv_object_moving', 'qtv:data_changed'] as const;
  for (const event of events) canvas.on(event as keyof EngineEvents, () => void heard.push(event));
  return { engine, canvas, heard, object: canvas.getItem('rect')! };
}

test.each([
  [1, 3, 18],
  [1.5, 3, 18],
  [1.6, 2, 17],
  [2.5, 1, 16],
])('at %d times the fitting zoom an arrow moves by %d, with Shift by %d', async (zoom, step, far) => {
  const { canvas, object } = await selected(zoom / 2);
  canvas.fire('qtv_zoom_fit', { zoom: 0.5 });
  expect(press(RIGHT)).toBe(false);
  expect(object.left).toBe(10 + step);
  press({ ...RIGHT, shiftKey: true });
  expect(object.left).toBe(10 + step + far);
});

test('a run of presses is one change', async () => {
  const { heard, object } = await selected();
  for (let time = 0; time < 10; time++) press(RIGHT);
  expect([object.left, heard]).toEqual([40, Array(10).fill('qtv_object_moving')]);
  vi.advanceTimersByTime(500);
  expect(heard.slice(10)).toEqual(['qtv:data_changed']);
});

test('commands have their keys', async () => {
  const { engine, canvas, heard } = await selected();
  const menu = ['copy', 'cut', 'paste', 'delete'] as const;
  for (const command of menu)
    vi.spyOn(engine.contextMenu, command).mockImplementation(async () => void heard.push(command));
  for (const key of ['c', 'x', 'v', 'Z', 'y']) press({ key, ctrlKey: true });
  press({ key: 'Delete' });
  press({ key: 'Backspace' });
  press({ key: 'c' });
  expect(heard).toEqual(['copy', 'cut', 'paste', 'qtv_undo', 'qtv_redo', 'delete']);
  expect(canvas.getObjects()).toHaveLength(1);
});

test('keys in fields stay there, and none arrive once the host has taken over', async () => {
  const { engine, canvas, object } = await selected();
  const field = document.body.appendChild(document.createElement('textarea'));
  const box = document.body.appendChild(Object.assign(document.createElement('input'), { type: 'checkbox' }));
  press(RIGHT, field);
  expect(object.left).toBe(10);
  press(RIGHT, box);
  expect(object.left).toBe(13);
  canvas.discardActiveObject();
  expect(press(RIGHT)).toBe(false);
  engine.events.remove();
  expect(press(RIGHT)).toBe(true);
});
