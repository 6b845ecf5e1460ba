import type { SceneCanvas } from '../src/contracts.ts';

type Place = readonly [x: number, y: number];

/** Sends what a mouse does, to a place in page units. */
export function point(
  canvas: SceneCanvas,
  type: 'mousedown' | 'mousemove' | 'mouseup',
  [x, y]: Place,
  keys: MouseEventInit = {},
): void {
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const [zoom, , , , shiftX, shiftY] = canvas.viewportTransform;
  const event = new MouseEvent(type, {
    bubbles: true,
    clientX: left + x * zoom + shiftX,
    clientY: top + y * zoom + shiftY,
    ...keys,
  });
  canvas.upperCanvasEl.dispatchEvent(event);
}

/** Drags with the mouse along these places; the button stays down when `release` is false. */
export function drag(
  canvas: SceneCanvas,
  places: readonly Place[],
  keys?: MouseEventInit,
  release = true,
): void {
  point(canvas, 'mousemove', places[0]!, keys);
  point(canvas, 'mousedown', places[0]!, keys);
  for (const place of places.slice(1)) point(canvas, 'mousemove', place, keys);
  if (release) point(canvas, 'mouseup', places.at(-1)!, keys);
}
