/*
 * Counts the objects drawn while a page is zoomed, and measures how near the enlarged or reduced
 * picture comes to the sharp page. The clock stands still unless a test advances it, so zooms in a
 * row belong to one movement. A spy on `render` does the counting: zero calls mean that the kept
 * picture was enough.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import type { Canvas } from '../canvas.ts';
import type { SceneCanvas } from '../contracts.ts';
import { FabricObject } from '../scene.ts';

const crowd = Array.from({ length: 120 }, (_, index) =>
  rectangle({ id: `${index}`, left: (index % 12) * 33, top: index * 2, fill: `hsl(${index * 40} 80% 50%)` }),
);

// Animation frames stay real, so the frame that a faked timeout asks for must still be awaited.
beforeEach(() => void vi.useFakeTimers({ toFake: ['performance', 'setTimeout', 'clearTimeout'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** How many objects each step draws, on a page that was zoomed a moment ago. */
function drawnBySteps(engine: Canvas, steps: readonly (() => unknown)[]): number[] {
  const render = vi.spyOn(FabricObject.prototype, 'render');
  // Begins the movement: after a pause, the first step would otherwise be a single one and draw
  // the page.
  engine.setZoom(0.99);
  return steps.map((step) => {
    render.mockClear();
    step();
    return render.mock.calls.length;
  });
}

const pixels = (canvas: SceneCanvas): Uint8ClampedArray => {
  const { width, height } = canvas.lowerCanvasEl;
  return canvas.getContext().getImageData(0, 0, width, height).data;
};

/** The mean difference of all values. */
const distance = (one: Uint8ClampedArray, other: Uint8ClampedArray): number =>
  one.reduce((sum, value, index) => sum + Math.abs(value - other[index]!), 0) / one.length;

test('while a crowded page is zoomed, its last picture stands in for it until the zoom rests', async () => {
  const { engine, canvas } = await drawPage(crowd, {}, { pageMargin: 20 });
  vi.advanceTimersByTime(1000);
  expect(drawnBySteps(engine, [() => engine.setZoom(1.1), () => engine.setZoom(0.8)])).toEqual([0, 0]);
  const moving = pixels(canvas);
  // Listens before the clock moves on, so that the sharp frame cannot be missed.
  const isSharp = new Promise((resolve) => canvas.once('after:render', resolve));
  vi.advanceTimersByTime(1000);
  await isSharp;
  const resting = pixels(canvas);
  expect(distance(moving, resting)).toBeLessThan(8);
  canvas.renderAll();
  expect(distance(resting, pixels(canvas))).toBe(0);
});

test('whatever the last picture lacks has the page drawn at once', async () => {
  const part = { left: 0, top: 0, width: 200, height: 150 };
  const { engine, canvas } = await drawPage(crowd, {}, { pageMargin: 20, shownPart: () => part });
  // Each step builds on the one before: 2.5 after 1.2 enlarges about 2.08 times, over the limit of
  // 2, and 2.6 comes 1000 ms later, past the 200 that a movement allows.
  const steps = [
    () => engine.setZoom(1.2),
    () => canvas.getObjects()[3]!.set({ fill: '#000000' }) && engine.setZoom(1.3),
    () => engine.setZoom(1.2), // parts come into sight
    () => engine.setZoom(2.5), // it would be coarse
    () => vi.advanceTimersByTime(1000) && engine.setZoom(2.6), // a single step
  ];
  const drawn = drawnBySteps(engine, steps);
  expect(drawn[0]).toBe(0);
  expect(Math.min(...drawn.slice(1))).toBeGreaterThan(0);
});
