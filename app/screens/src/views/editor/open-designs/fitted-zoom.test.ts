import { expect, test } from 'vitest';
import { fittedZoom } from './fitted-zoom.ts';

test('a page opens whole and never larger than it is, unless it may fill the room', () => {
  const room = { width: 1000, height: 800 };
  expect(fittedZoom({ width: 1500, height: 2100 }, room)).toBeCloseTo(0.3257, 4);
  expect(fittedZoom({ width: 300, height: 200 }, room)).toBe(1);
  expect(fittedZoom({ width: 300, height: 200 }, room, Infinity)).toBe(3.12);
  expect(fittedZoom({ width: 300, height: 200 }, { width: 50, height: 50 })).toBe(1);
});
