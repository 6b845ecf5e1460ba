/*
 * Checks that options survive reading when they are valid and fall back one by one when they
 * aren't.
 */
import { expect, test } from 'vitest';
import { readOptions, readPreviewOptions } from './export-options.ts';

test('options are read as they were sent, and are as usual where they weren’t or can’t be so', () => {
  const usual = readOptions('pdf');
  expect(usual).toEqual({
    pages: '',
    bleed: false,
    cropMarks: false,
    background: true,
    paper: null,
    multiple: false,
    fill: 'repeat',
  });
  // `format` is no option of a PDF, so the result lacks it.
  const sent = { ...usual, pages: '1-3', background: false, paper: 'a4', fill: 'sequence' };
  expect(readOptions('pdf', { format: 'pdf', ...sent })).toEqual(sent);
  expect(readOptions('pdf', { pages: 3, bleed: 'yes', background: 0, paper: 7, fill: 'both' })).toEqual(
    usual,
  );
  // Number text is accepted for a size, but 29 isn't among the frame rates.
  expect(readOptions('video', { shortSide: '720', fps: 29 })).toMatchObject({
    shortSide: 720,
    fps: undefined,
    audio: true,
  });
  // Quality ends at 1, so 92 isn't taken as a percentage.
  expect([0.8, 1, 92].map((quality) => readOptions('jpeg', { quality }).quality)).toEqual([
    0.8,
    1,
    undefined,
  ]);
  expect(readPreviewOptions({ sheet: 2, longPx: -5 })).toEqual({ ...usual, sheet: 2, longPx: undefined });
});
