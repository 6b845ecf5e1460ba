/*
 * Counts the pixels that letters change inside a photo frame, with and without what makes it ask
 * for a photo.
 */
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { expect, test } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';

const frame = (more: object = {}) =>
  rectangle({
    left: 50,
    top: 50,
    width: 100,
    height: 200,
    scaleX: 2,
    fill: EMPTY_FRAME,
    qtvName: 'Picture: The happy couple',
    qtvStyles: { isFrame: true },
    ...more,
  });

/** How many pixels of the frame have another colour than its corner. */
async function written(more?: object): Promise<number> {
  const { canvas } = await drawPage([frame(more)]);
  const density = canvas.getRetinaScaling();
  // The frame covers 50 to 250 both ways; 2 are left off at each side to keep its edge out. Image
  // data is read in device pixels, hence the density.
  const start = 52 * density;
  const side = 196 * density;
  const pixels = new Uint32Array(canvas.getContext().getImageData(start, start, side, side).data.buffer);
  return pixels.filter((pixel) => pixel !== pixels[0]).length;
}

test('a frame says which photo it waits for, until it has one', async () => {
  expect(await written()).toBeGreaterThan(100);
  // Long text has to be shrunk step by step until its lines fit.
  expect(await written({ qtvName: `Picture: ${'long words '.repeat(18)}` })).toBeGreaterThan(100);
  // Each case changes one thing that the words depend on: fill, name or frame mark.
  for (const silent of [{ fill: '#ffffff' }, { qtvName: 'Frame · Heart' }, { qtvStyles: {} }])
    expect(await written(silent), JSON.stringify(silent)).toBe(0);
});
