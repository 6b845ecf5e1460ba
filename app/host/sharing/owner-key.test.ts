/*
 * Checks that `ownerKey` makes a key once and keeps it through a failed read.
 */
import { expect, test } from 'vitest';
import { secretInMemory } from '../sealed-file.ts';
import { ownerKey } from './owner-key.ts';

test('the key to earlier links is never replaced, not even while it can’t be read', () => {
  const place = secretInMemory();
  const made = ownerKey(place, 'share-key');
  expect(ownerKey(place, 'share-key')).toBe(made);
  // Here `get` yields nothing while the place still holds a key, so `ownerKey` must throw.
  expect(() => ownerKey({ ...place, get: () => null }, 'share-key')).toThrow('(share-key) can’t be read');
  expect(place.get()).toBe(made);
});
