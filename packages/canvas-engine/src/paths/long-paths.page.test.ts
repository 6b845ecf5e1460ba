/*
 * Checks that a long path keeps its old bitmap on show while the page is zoomed or the path is
 * rubbed out, and that a sharp bitmap replaces it later. A zigzag of 6000 commands is enough to
 * count as long. Each test ends by comparing the canvas with the same drawing made in one go, so
 * pieces that are misplaced or left out would show up as wrong pixels.
 */
import { expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import type { SceneCanvas } from '../contracts.ts';
import { drawAhead } from '../speed/draw-ahead.ts';
import { changeOnBitmap } from './long-paths.ts';
import { setPathData } from './path-data.ts';
import type { Path } from '../scene.ts';

/** A page with a long zigzag from (20, 20) to (120, 90). */
async function longDrawing(): Promise<{ canvas: SceneCanvas; drawing: Path }> {
  const path = Array.from({ length: 6000 }, (_, index) => [
    index ? 'L' : 'M',
    20 + index / 60,
    index % 2 ? 20 : 90,
  ]);
  const looks = { type: 'path', path, fill: '', stroke: '#aa0000', strokeWidth: 6 };
  const { canvas } = await drawPage([rectangle({ ...looks, left: 20, top: 20 })]);
  return { canvas, drawing: canvas.getObjects()[0] as Path };
}

/** In how many values the drawing differs from one that is drawn at once. */
function wrongPixels(canvas: SceneCanvas, drawing: Path): number {
  const pixels = (): Uint8ClampedArray => {
    canvas.renderAll();
    const { width, height } = canvas.lowerCanvasEl;
    return canvas.getContext().getImageData(0, 0, width, height).data;
  };
  // The first picture has to be taken before `dirty` is set, as that discards the bitmap under
  // test.
  const bitByBit = pixels();
  drawing.dirty = true;
  const atOnce = pixels();
  // Differences of up to 40 in a colour value are let through.
  return bitByBit.filter((value, index) => Math.abs(value - atOnce[index]!) > 40).length;
}

/**
 * Has to be called while the old bitmap is still in place: a new one is recognised only by being
 * another canvas element.
 */
async function sharpBitmap(drawing: Path): Promise<void> {
  const rough = drawing._cacheCanvas;
  await vi.waitFor(() => expect(drawing._cacheCanvas).not.toBe(rough));
}

test('a long drawing is seen while the page is zoomed, and sharp soon after', async () => {
  const { canvas, drawing } = await longDrawing();
  const bitmap = drawing._cacheCanvas;
  canvas.setZoom(2);
  canvas.renderAll();
  // At zoom 2 this pixel shows the point (75, 60) of the page, in the middle of the zigzag.
  expect([drawing._cacheCanvas === bitmap, pixel(canvas, 150, 120)]).toEqual([true, [170, 0, 0, 255]]);
  await sharpBitmap(drawing);
  expect(wrongPixels(canvas, drawing)).toBe(0);
});

test('what is rubbed out of a long drawing is gone at once, and the rest stays in its place', async () => {
  const { canvas, drawing } = await longDrawing();
  const bitmap = drawing._cacheCanvas;
  // Command 900 lies at x = 20 + 900 / 60 = 35, just where the wiped strip ends. The 5100 commands
  // that remain are still more than 5000, so the sharp bitmap is again made in slices.
  const right = drawing.path.slice(900);
  // The cut leaves an `L` in front, and a path has to start with a move.
  right[0] = ['M', ...(right[0]!.slice(1) as [number, number])];
  const wipe = (context: CanvasRenderingContext2D): void => {
    context.globalCompositeOperation = 'destination-out';
    context.fillRect(0, 0, 35, 200);
  };
  changeOnBitmap(drawing, () => setPathData(drawing, right), wipe);
  canvas.renderAll();
  expect(drawing._cacheCanvas).toBe(bitmap);
  expect([pixel(canvas, 28, 60), pixel(canvas, 100, 60)]).toEqual([
    [255, 255, 255, 255],
    [170, 0, 0, 255],
  ]);
  await sharpBitmap(drawing);
  expect(wrongPixels(canvas, drawing)).toBe(0);
});

test.each(['before', 'after'])(
  'a drawing that is put on the page bit by bit is whole where that is scrolled, %s it is shown again',
  async (when) => {
    const { canvas, drawing } = await longDrawing();
    const columns = Array.from({ length: 1000 }, (_, x) => (context: CanvasRenderingContext2D) => {
      context.fillRect(20 + x / 10, 20, 1, 70);
    });
    const drawn = drawAhead(drawing as never, columns);
    // The page is scrolled after a turn of the event loop but before `drawn` is awaited; `after`
    // also draws it once in between.
    await new Promise((resolve) => setTimeout(resolve));
    canvas.viewportTransform = [1, 0, 0, 1, 30, 0];
    if (when === 'after') canvas.renderAll();
    await drawn;
    expect(wrongPixels(canvas, drawing)).toBe(0);
  },
);
