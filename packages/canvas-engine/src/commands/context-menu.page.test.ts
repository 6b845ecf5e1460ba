/*
 * Opens the engine's right-click menu with dispatched mouse events and checks which items it
 * offers, what a click on them does and what closes it. The helpers find the menu and its items in
 * the document by class and data-key. Pages are drawn at zoom 2, so distances on the screen are
 * twice those on the page.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import type { SceneCanvas } from '../contracts.ts';

beforeEach(() => {
  // The copy is kept on window and outlasts a test; an old one would let the wait for a new copy
  // end at once.
  window.qtvCopyObject = undefined;
});

function open(canvas: SceneCanvas, x = 0, y = 0): HTMLElement {
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  // Mouse events count from the corner of the window, so the canvas's own offset is added to x and
  // y.
  const place = { clientX: left + x, clientY: top + y };
  canvas.upperCanvasEl.dispatchEvent(
    new MouseEvent('contextmenu', { ...place, bubbles: true, cancelable: true }),
  );
  return document.querySelector<HTMLElement>('.canvas-menu')!;
}

/**
 * Null means that the menu lacks the item, which is not the same as an item that is there but
 * disabled.
 */
const button = (menu: HTMLElement, key: string) =>
  menu.querySelector<HTMLButtonElement>(`[data-key="${key}"]`);

const usable = (menu: HTMLElement) =>
  [...menu.querySelectorAll<HTMLButtonElement>('button:enabled')].map((each) => each.dataset.key);

const menuPage = () =>
  drawPage(
    [rectangle({ id: 'a' }), rectangle({ id: 'b', top: 200 })],
    { zoom: 2 },
    { enableContextMenu: true },
  );

test('offers what fits the selection', async () => {
  const { canvas } = await menuPage();
  expect(usable(open(canvas))).toEqual([]);
  canvas.selectObjects(['a', 'b']);
  expect(usable(open(canvas))).toContain('rotate_90_degrees');
  expect(button(open(canvas), 'order_send_to_back')).toBeNull();
  canvas.selectObject('a');
  expect(usable(open(canvas))).toContain('order_send_to_back');
  expect(button(open(canvas), 'calendar')).toBeNull();
});

test('an item runs its command and closes the menu; a copy is pasted where the menu was opened', async () => {
  const { canvas } = await menuPage();
  canvas.selectObject('a');
  button(open(canvas), 'copy')!.click();
  expect(document.querySelector('.canvas-menu')).toBeNull();
  // Copying is asynchronous and a paste without a copy does nothing, so the second click has to
  // wait.
  await vi.waitFor(() => expect(window.qtvCopyObject).toBeDefined());
  button(open(canvas, 300, 240), 'paste_here')!.click();
  await vi.waitFor(() => expect(canvas.getObjects()).toHaveLength(3));
  // At zoom 2, 300 and 240 screen pixels are 150 and 120 on the page. The usual step of 40 isn't
  // added here.
  expect(canvas.getObjects()[2]).toMatchObject({ left: 150, top: 120 });
});

test('a press elsewhere or Escape closes it, and its own keys and presses stay in it', async () => {
  const { canvas } = await menuPage();
  canvas.selectObject('a');
  const menu = open(canvas);
  menu.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  // The object a is selected, so it would be gone if this key were taken as meant for the page;
  // the count of 2 shows that it stays.
  menu.firstElementChild!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Delete', bubbles: true }));
  expect([menu.isConnected, canvas.getObjects().length]).toEqual([true, 2]);
  menu.firstElementChild!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  expect(menu.isConnected).toBe(false);
  const next = open(canvas);
  document.body.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  expect(next.isConnected).toBe(false);
});
