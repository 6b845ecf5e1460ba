import { DestroyRef, inject } from '@angular/core';
import { TREMBLE } from '../../../controls/keys-and-pointer/presses.ts';
import { OpenPage } from '../page/open-page.ts';
import { FINGER_STRAY } from './fingers.ts';

/** How far the pointer may stray during a click, in screen pixels. A finger is never still. */
const STRAY = { mouse: TREMBLE, finger: FINGER_STRAY };

/** Where the pointer is: the mouse, or the first finger. */
const placeOf = (event: MouseEvent | TouchEvent): { clientX: number; clientY: number } =>
  'touches' in event ? event.touches[0]! : event;

/** A click with an unsteady hand stays a click: the canvas would move what was clicked by every pixel. */
export function steadyPresses(): void {
  const page = inject(OpenPage);
  let press: MouseEvent | TouchEvent | null = null;
  const begin = (event: MouseEvent | TouchEvent): void => {
    const { canvas } = page;
    if (!canvas || event.target !== canvas.upperCanvasEl) return;
    const isTypedText = page.isEditingText() && canvas.findTarget(event).target === page.activeObject();
    // Letters are marked, and lines drawn, from the first pixel on.
    const isPair = 'touches' in event && event.touches.length > 1;
    press = isTypedText || isPair || canvas.isDrawingMode ? null : event;
  };
  const move = (event: MouseEvent | TouchEvent): void => {
    if (!press) return;
    const now = placeOf(event);
    const before = placeOf(press);
    const way = Math.hypot(now.clientX - before.clientX, now.clientY - before.clientY);
    if (way > ('touches' in event ? STRAY.finger : STRAY.mouse)) press = null;
    else event.stopPropagation();
  };
  const end = (): void => void (press = null);
  const listeners = {
    mousedown: begin,
    mousemove: move,
    mouseup: end,
    touchstart: begin,
    touchmove: move,
    touchend: end,
  };
  for (const [type, listener] of Object.entries(listeners))
    window.addEventListener(type as 'mousemove', listener, true);
  inject(DestroyRef).onDestroy(() => {
    for (const [type, listener] of Object.entries(listeners))
      window.removeEventListener(type as 'mousemove', listener, true);
  });
}
