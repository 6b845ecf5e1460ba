import { expect, test } from 'vitest';
import { LIBRARY_LOOK } from './library-look.ts';

test('an order that the library doesn’t know is the usual one', () =>
  expect(LIBRARY_LOOK.read({ sort: 'size', view: 'list' })).toEqual({ sort: 'added', view: 'list' }));
