import { clamp } from '../words-and-numbers/rounding.ts';

/** Where the pointer stands in an element, from 0 to 1 across and down, held at the edges. */
export const pointIn = (element: Element, { clientX, clientY }: PointerEvent): { x: number; y: number } => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: clamp((clientX - left) / width, 0, 1), y: clamp((clientY - top) / height, 0, 1) };
};

/**
 * Follows a press wherever the pointer goes, until it is released or cancelled.
 * The function that comes back ends the gesture early, for a control that goes in mid-drag.
 */
export function followPointer(
  press: PointerEvent,
  move: (event: PointerEvent) => void,
  end: (event?: PointerEvent) => void,
): () => void {
  const gesture = new AbortController();
  const finish = (event?: PointerEvent): void => {
    if (gesture.signal.aborted) return;
    gesture.abort();
    end(event);
  };
  const listen = (
    type: 'pointermove' | 'pointerup' | 'pointercancel',
    act: (event: PointerEvent) => void,
  ): void =>
    window.addEventListener(type, (event) => event.pointerId === press.pointerId && act(event), gesture);
  listen('pointermove', move);
  listen('pointerup', finish);
  listen('pointercancel', finish);
  return () => finish();
}

const ARROWS: Readonly<Record<string, { x: number; y: number }>> = {
  ArrowRight: { x: 1, y: 0 },
  ArrowLeft: { x: -1, y: 0 },
  ArrowUp: { x: 0, y: 1 },
  ArrowDown: { x: 0, y: -1 },
};

/** Where an arrow key points, `y` counted upward; undefined for any other key. */
export const arrow = ({ key }: KeyboardEvent): { x: number; y: number } | undefined => ARROWS[key];
