/*
 * Checks how a canvas is traced back to the pixels somebody chose: from the size stored with the
 * design, from a matching preset, or not at all.
 */
import { expect, test } from 'vitest';
import { fullResolution } from './presets.ts';
import { canvasSizeFor, type SizedDocument } from '../print/print.ts';
import { pixelsShown, screenCanvas, screenPixels, shownSize } from './screen-size.ts';

// Each row gives the typed size, then the expected one; the last is scaled down to a longest side
// of 20,000.
test.each([
  [4000, 4000, 4000, 4000],
  [2001, 1777, 2001, 1777],
  [2003, 1333, 2003, 1333],
  [800, 600, 800, 600],
  [540, 960, 540, 960],
  [1e9, 1e9, 20_000, 20_000],
])(
  'a design that was made for %d × %d pixels is read so, and has them all in its best picture',
  (width, height, wide, high) => {
    const canvas = canvasSizeFor(width, height, 'px', 300);
    const design = { ...canvas, screen: { width, height } };
    expect(shownSize(design)).toEqual({ width: wide, height: high });
    expect(screenPixels(design)).toEqual({ width: wide, height: high });
    expect(fullResolution(design)).toEqual({ scale: wide / canvas.width });
    // Its page has got another size since.
    expect(screenPixels({ ...design, width: 700 }).width).toBe(700);
  },
);

// The number is the pixels per canvas pixel. 1000 × 800 gets 1 although the listing photo lies on
// it, because both sides are multiples of 100 and may have been typed. The printed card shows that
// a print size outweighs the video flag.
test.each<[string, Partial<SizedDocument> & { collage?: object }, number]>([
  ['a story', {}, 2],
  ['a small page of one’s own', { screen: { width: 540, height: 960 } }, 1],
  ['a page whose size was changed', { screen: { width: 4000, height: 4000 } }, 2],
  ['a listing photo, or a size that somebody typed', { width: 1000, height: 800 }, 1],
  ['a video', { video: true, width: 300 }, 2],
  ['a printed card', { print: { width: 5.4, height: 9.6, unit: 'in' }, video: true }, 1],
  ['a collage', { collage: {} }, 1],
])('%s has so many pixels for each of its canvas', (_, facts, pixels) => {
  const design = { width: 540, height: 960, ...facts };
  expect(pixelsShown(design)).toBe(pixels);
  expect(shownSize(design).width).toBe(design.width * pixels);
});

// Halved, 1920 × 1081 would round to 960 × 541, and 960 × 1081 isn't 541 × 1920, so the shape
// would change and the typed size stays.
test('a page gets the canvas of new designs, unless pictures of it would lack or have a pixel more', () => {
  expect(screenCanvas({ width: 1080, height: 1920 })).toEqual({ width: 540, height: 960 });
  for (const size of [
    { width: 1920, height: 1081 },
    { width: 2003, height: 1333 },
  ])
    expect(screenCanvas(size)).toEqual(size);
});
