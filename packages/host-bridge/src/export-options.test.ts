import { expect, onTestFinished, test } from 'vitest';
import { EXPORT_SETTINGS, followSettings, readOptions, readPreviewOptions } from './export-options.ts';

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
  const sent = { ...usual, pages: '1-3', background: false, paper: 'a4', fill: 'sequence' };
  expect(readOptions('pdf', { format: 'pdf', ...sent })).toEqual(sent);
  expect(readOptions('pdf', { pages: 3, bleed: 'yes', background: 0, paper: 7, fill: 'both' })).toEqual(
    usual,
  );
  expect(readOptions('video', { shortSide: '720', fps: 29 })).toMatchObject({
    shortSide: 720,
    fps: undefined,
    audio: true,
  });
  expect([0.8, 1, 92].map((quality) => readOptions('jpeg', { quality }).quality)).toEqual([
    0.8,
    1,
    undefined,
  ]);
  expect(readPreviewOptions({ sheet: 2, longPx: -5 })).toEqual({ ...usual, sheet: 2, longPx: undefined });
});

test('what is set for all files holds for every export that doesn’t ask for something else', () => {
  onTestFinished(() => followSettings({}));
  expect(EXPORT_SETTINGS.map(([name]) => name)).toContain('quality');
  followSettings({ quality: true, bleed: true });
  expect([readOptions('jpeg').quality, readOptions('jpeg', { quality: 0.5 }).quality]).toEqual([1, 0.5]);
  expect(readOptions('pdf').bleed).toBe(false);
});
