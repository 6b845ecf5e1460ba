import { expect, test } from 'vitest';
import { withinReach } from './pen-way.ts';

test.each([
  ['M0 0L100 0V50H0', 250],
  ['m10 10l-5-5.5.5.5', 31.5],
  ['M0 0C0 10 10 10 10 0', 30],
  ['M0 0a5 5 0 0 1 10 0', 42],
])('a pen goes along %s no further than its way', (data, way) => {
  expect(withinReach(data, way + 0.01)).toEqual({ data, way: expect.closeTo(way, 5) });
  expect(withinReach(data, way - 0.01).data.length).toBeLessThan(data.length);
});

test('a line without end is followed as far as a pen may go', () => {
  const { data, way } = withinReach(`M0 0${'L100 100L0 0'.repeat(10_000)}`, 5000);
  expect(way).toBe(5000);
  expect(data.length).toBeLessThan(200);
});
