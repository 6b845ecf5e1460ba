import { expect, test } from 'vitest';
import { canvasSizeFor, pdfPageInches, printInches, rasterScaleForDpi } from './print.ts';
import type { PrintSize } from './types.ts';

test.each([
  [5, 7, 'in', 300, 750, 1050],
  [8.5, 11, 'in', 300, 1275, 1650],
  [11, 8.5, 'in', 300, 1100, 850],
  [11, 17, 'in', 300, 1100, 1700],
  [24, 36, 'in', 300, 1440, 2160],
  [8, 10, 'in', 300, 1200, 1500],
  [210, 297, 'mm', 300, 354, 500],
  [8.5, 11, 'in', 150, 386, 500],
  [1, 1, 'in', 300, 300, 300],
  [2.54, 5.08, 'cm', 300, 300, 600],
  [1080.5, 900, 'px', 72, 1080.5, 900],
])('%d × %d %s at %d dpi has a canvas of %d × %d', (width, height, unit, dpi, canvasWidth, canvasHeight) => {
  expect(canvasSizeFor(width, height, unit, dpi)).toEqual({ width: canvasWidth, height: canvasHeight });
});

test('a video has half its pixels as canvas', () => {
  expect(canvasSizeFor(1080, 1921, 'px', 300, true)).toEqual({ width: 540, height: 960.5 });
});

test('a design is as large in print as its print size says, else as on a screen', () => {
  const doc = { width: 750, height: 1050 };
  const print: PrintSize = { width: 127, height: 254, unit: 'mm' };
  expect(pdfPageInches({ ...doc, print })).toEqual({ width: 5, height: 10 });
  expect(pdfPageInches(doc)).toEqual({ width: 7.8125, height: 10.9375 });
  expect(printInches({ ...doc, print: { ...print, height: 0 } })).toBeNull();
  expect(printInches({ ...doc, print: { ...print, unit: 'px' as 'in' } })).toBeNull();
  expect(rasterScaleForDpi({ ...doc, print }, 300)).toBe(2);
  expect(rasterScaleForDpi({ ...doc, print }, 0)).toBeNull();
  expect(rasterScaleForDpi(doc, 300)).toBeNull();
});
