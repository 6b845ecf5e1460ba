import { expect, test, vi } from 'vitest';
import { shortened } from './words.ts';

test('long words that begin alike get numbers, each at its first try', () => {
  const words = Array.from({ length: 500 }, (_, index) => `${'Very long colour '.repeat(9)}${index}`);
  const slice = vi.spyOn(String.prototype, 'slice');
  const short = [...shortened(words).values()];
  const tries = slice.mock.calls.length;
  slice.mockRestore();
  expect(new Set(short).size).toBe(500);
  expect(short[2]).toMatch(/^Very long.* 3$/);
  expect(tries).toBeLessThan(3000);
});
