/*
 * Runs `plainCopy` on values that JSON drops, replaces or converts, and compares the result with
 * the original through `JSON.stringify`.
 */
import { expect, test } from 'vitest';
import { plainCopy } from './page-content.ts';

test('a plain copy is what JSON makes of a value, and shares nothing but long paths', () => {
  const inner = { id: 'a', gone: undefined, call: () => 1, list: [1, undefined, Number.NaN, -0, [Infinity]] };
  const value = {
    inner,
    date: new Date(0),
    none: null,
    words: '“ä”',
    at: { toJSON: () => ({ x: undefined, y: 2 }) },
  };
  const copy = plainCopy(value) as typeof value;
  expect(JSON.stringify(copy)).toBe(JSON.stringify(value));
  expect(Object.keys(copy.inner)).toEqual(['id', 'list']);
  expect(copy.inner.list).not.toBe(inner.list);
  // With 2000 entries the path is over the limit of 1000, so the very same array comes back, not
  // an equal one.
  const path = Array.from({ length: 2000 }, () => ['L', 1, 2]);
  expect((plainCopy({ objects: [{ path }] }) as { objects: { path: unknown }[] }).objects[0]!.path).toBe(
    path,
  );
});
