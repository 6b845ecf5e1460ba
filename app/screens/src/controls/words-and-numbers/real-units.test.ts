import { expect, test } from 'vitest';
import { fromUnit, PX, realUnits, sizeLabel, sizeName, toType, toUnit } from './real-units.ts';

const print = (unit: string, width: number) =>
  ({ width, height: 1, unit }) as { width: number; height: number; unit: 'in' };

test('lengths of a printed design are shown in its unit, its type in points', () => {
  const card = realUnits({ width: 2400, print: print('in', 8) });
  expect([toUnit(600, card), fromUnit(2, card), toType(50, card), toType(31, card)]).toEqual([
    2, 600, 12, 7.5,
  ]);
  expect(toUnit(333, realUnits({ width: 1000, print: print('mm', 100) }))).toBe(33.3);
  expect([
    realUnits({ width: 100, print: print('pt', 8) }),
    realUnits({ width: 100, print: print('in', 0) }),
  ]).toEqual([PX, PX]);
});

test('lengths of a video are shown in the pixels that it will have', () => {
  const video = realUnits({ width: 540, video: true });
  expect([toUnit(540, video), fromUnit(1080, video), toType(30, video)]).toEqual([1080, 540, 60]);
  expect(realUnits({ width: 1500, video: true, print: print('in', 5) }).unit).toBe('in');
});

test('a size reads as a person would write it', () => {
  expect(sizeLabel({ width: 5, height: 7, unit: 'in' }, 1500, 2100)).toBe('5 × 7 in');
  expect(sizeLabel({ width: 127, height: 177.84, unit: 'mm' }, 1, 1)).toBe('127 × 177.8 mm');
  expect(sizeLabel(null, 1080.4, 1920)).toBe('1080 × 1920 px');
  expect(sizeName({ width: 210, height: 297, unit: 'mm' }, 1, 1)).toBe('A4');
  expect(sizeName({ width: 8.27, height: 5.83, unit: 'in' }, 1, 1)).toBe('A5');
  expect(sizeName({ width: 5, height: 7, unit: 'in' }, 1, 1)).toBe('5 × 7 in');
});
