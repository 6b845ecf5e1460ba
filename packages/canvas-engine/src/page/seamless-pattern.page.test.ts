/*
 * Reads pixels near the left edge of a page whose rectangle crosses the right edge, since its copy
 * should show there. Copies are made asynchronously, so tests wait for their number or colour
 * before they rely on them.
 */
import { expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import type { SceneCanvas } from '../contracts.ts';
import type { PatternCanvas } from './seamless-pattern.ts';

const RED = [255, 0, 0, 255];
const BLUE = [0, 0, 255, 255];
const WHITE = [255, 255, 255, 255];

/** A page of 400 × 300 whose red rectangle reaches 50 over its right edge. */
async function pattern(zoom = 1) {
  const records = [rectangle({ left: 350, top: 100 }), rectangle({ id: 'other', left: 100, top: 200 })];
  const { canvas } = await drawPage(records, { zoom, type: 'seamless_pattern' });
  // Two elements with eight neighbouring pages each make 16 copies.
  await copied(canvas, 16);
  return canvas;
}

/**
 * Publishing new copies only requests a frame, so the canvas is drawn here at once for the pixel
 * reads that follow.
 */
async function copied(canvas: SceneCanvas, count: number): Promise<void> {
  await vi.waitFor(() => expect((canvas as PatternCanvas).seamlessPatternObjects).toHaveLength(count));
  canvas.renderAll();
}

test.each([1, 0.5])('what leaves the page on one side comes in on the other, at zoom %d', async (zoom) => {
  const canvas = await pattern(zoom);
  // The copy lies 400 to the left, from -50 to 50: x = 40 is on it, x = 60 beside it.
  expect([pixel(canvas, 40 * zoom, 120 * zoom), pixel(canvas, 60 * zoom, 120 * zoom)]).toEqual([RED, WHITE]);
  expect(canvas.toObject().objects).toHaveLength(2);
  expect(canvas.toObject().objects[0]).not.toHaveProperty('symmetryId');
});

test('copies follow a drag, and a change of colour', async () => {
  const canvas = await pattern();
  canvas.selectObject('rect');
  // 60 down: the top goes from 100 to 160, which uncovers y = 120.
  drag(canvas, [
    [360, 120],
    [360, 130],
    [360, 180],
  ]);
  canvas.renderAll();
  expect([pixel(canvas, 40, 120), pixel(canvas, 40, 200)]).toEqual([WHITE, RED]);
  const target = canvas.getItem('rect')!.set({ fill: '#0000ff' });
  canvas.fire('object:modified', { target });
  // Old copies stay until the new ones are made, so their number can't tell when to look; the
  // colour can.
  await vi.waitFor(() => {
    canvas.renderAll();
    expect(pixel(canvas, 40, 200)).toEqual(BLUE);
  });
});

test('a selection is copied as one, and its members by themselves again', async () => {
  const canvas = await pattern();
  canvas.selectObjects(['rect', 'other']);
  // The selection counts as one element, hence 8.
  await copied(canvas, 8);
  expect(pixel(canvas, 40, 120)).toEqual(RED);
  canvas.discardActiveObject();
  await copied(canvas, 16);
  canvas.remove(canvas.getItem('rect')!);
  await copied(canvas, 8);
  expect(pixel(canvas, 40, 120)).toEqual(WHITE);
});
