import { DestroyRef, inject } from '@angular/core';
import { CanvasBridge } from '../../state/bridge/canvas-bridge.ts';

/** How far the pointer may stray during a click, in screen pixels. */
const STRAY = 3;

/** A click with an unsteady hand stays a click: the canvas would move what was clicked by every pixel. */
export function steadyPresses(): void {
  const bridge = inject(CanvasBridge);
  let press: MouseEvent | null = null;
  const begin = (event: MouseEvent): void => {
    const { canvas } = bridge;
    if (!canvas || event.target !== canvas.upperCanvasEl) return;
    const isTypedText = bridge.isEditingText() && canvas.findTarget(event).target === bridge.activeObject();
    // Letters are marked, and lines drawn, from the first pixel on.
    press = isTypedText || canvas.isDrawingMode ? null : event;
  };
  const move = (event: MouseEvent): void => {
    if (!press) return;
    const way = Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY);
    if (way > STRAY) press = null;
    else event.stopPropagation();
  };
  const end = (): void => void (press = null);
  const listeners = { mousedown: begin, mousemove: move, mouseup: end };
  for (const [type, listener] of Object.entries(listeners))
    window.addEventListener(type as 'mousemove', listener, true);
  inject(DestroyRef).onDestroy(() => {
    for (const [type, listener] of Object.entries(listeners))
      window.removeEventListener(type as 'mousemove', listener, true);
  });
}
