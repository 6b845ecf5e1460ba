/*
 * Checks that a number stored as a key is dropped.
 */
import { expect, test } from 'vitest';
import { OWN_KEYS } from './own-keys.ts';

test('stored keys that are none are left out', () =>
  expect(OWN_KEYS.read({ undo: 7, redo: 'mod+KeyR' })).toEqual({ redo: 'mod+KeyR' }));
