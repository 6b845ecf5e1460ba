import { expect, test } from 'vitest';
import { trimMarkLines } from './trim-marks.ts';

const rounded = (lines: number[][]): number[][] =>
  lines.map((line) => line.map((at) => Math.round(at * 1e4) / 1e4));

test('marks stand at the corners of the trimmed art, outside its bleed', () => {
  const plain = trimMarkLines({ width: 5, height: 7 }, 0.25, 0);
  expect([plain.width, plain.height]).toEqual([5.5, 7.5]);
  expect(rounded(plain.lines)).toEqual([
    [0.25, 0, 0.25, 0.1667],
    [0.25, 7.3333, 0.25, 7.5],
    [5.25, 0, 5.25, 0.1667],
    [5.25, 7.3333, 5.25, 7.5],
    [0, 0.25, 0.1667, 0.25],
    [5.3333, 0.25, 5.5, 0.25],
    [0, 7.25, 0.1667, 7.25],
    [5.3333, 7.25, 5.5, 7.25],
  ]);
  const bleeding = trimMarkLines({ width: 5.25, height: 7.25 }, 0.25, 0.125, {
    top: true,
    right: true,
    bottom: true,
  });
  expect(bleeding.lines).toEqual([
    [0, 0.375, 0.21875, 0.375],
    [0, 7.375, 0.21875, 7.375],
  ]);
});

test('a drawing in other units has the same marks, and one without room has none', () => {
  const inches = trimMarkLines({ width: 5, height: 7 }, 0.25, 0.125);
  const pixels = trimMarkLines({ width: 480, height: 672 }, 24, 12, {}, 96);
  expect(rounded(pixels.lines.map((line) => line.map((at) => at / 96)))).toEqual(rounded(inches.lines));
  expect(trimMarkLines({ width: 5, height: 7 }, 0, 0).lines).toEqual([]);
});
