import { expect, test } from 'vitest';
import { recoloured, widened } from './border-bands.ts';

const band = (width: number, color = '#112233', enabled = true) => ({ width, color, opacity: 1, enabled });

test('all bands of a border grow with the first one that shows', () => {
  const widths = (list: number[], width: number) => {
    const bands = list.map((one) => band(one));
    return widened(bands, width)?.map((one) => one.width);
  };
  expect(widths([4, 8, 12], 8)).toEqual([8, 16, 24]);
  expect(widths([1, 1, 2], 2)).toEqual([2, 2, 4]);
  expect(widths([4, 8], 0)).toBeUndefined();
  expect(widened([band(4, '#112233', false)], 8)).toBeNull();
});

test('white bands between others stay white', () => {
  const colours = recoloured([band(1), band(2, '#FFFFFF'), band(3)], '#ff0000').map(({ color }) => color);
  expect(colours).toEqual(['#ff0000', '#FFFFFF', '#ff0000']);
  const frame = recoloured([band(1, '#f3f5ee'), band(3)], '#ff0000', true);
  expect(frame.map(({ color }) => color)).toEqual(['#f3f5ee', '#ff0000']);
});
