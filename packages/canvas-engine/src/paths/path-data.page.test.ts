/*
 * Compares the quick measuring of long paths with the library's own result for one short piece.
 */
import { expect, test } from 'vitest';
import { measureLongPaths } from './path-data.ts';
import { Path, type TComplexPathData } from '../scene.ts';

test('a long path is as large as the library measures it piece by piece', () => {
  const piece: TComplexPathData = [
    ['M', 40, 50],
    ['L', 90, 20],
    ['C', 200, -80, 260, 120, 100, 60],
    ['Q', -90, 30, 70, 140],
    ['Z'],
    ['M', 900, 900],
  ];
  const sizeOf = ({ width, height, pathOffset }: Path) => [width, height, pathOffset.x, pathOffset.y];
  const expected = sizeOf(new Path(piece));
  measureLongPaths();
  // 300 times 6 commands make 1800, past the limit of 1000, while repeating the same points leaves
  // the bounds unchanged.
  expect(sizeOf(new Path(Array.from({ length: 300 }, () => piece).flat()))).toEqual(expected);
});
