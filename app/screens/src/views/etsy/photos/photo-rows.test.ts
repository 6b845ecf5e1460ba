import type { ListingPhoto } from '@vantelle/selling/listing/draft';
import { alikeRows } from '@vantelle/selling/listing/photo-order';
import { expect, test } from 'vitest';
import { movedPhoto } from './photo-rows.ts';

const rows = (...names: string[]): ListingPhoto[] =>
  names.map((name, index) => {
    return { kind: 'main', name, include: !name.endsWith('-'), rank: index + 1, altText: '' };
  });
const order = (photos: readonly ListingPhoto[]): string[] =>
  photos.map(({ name, rank }) => `${rank} ${name}`);

test('a photo takes the place of another, and those between them move up', () => {
  expect(order(movedPhoto(rows('a', 'b', 'c', 'd'), 'c', 'a'))).toEqual(['1 c', '2 a', '3 b', '4 d']);
  expect(order(movedPhoto(rows('a', 'b', 'c', 'd'), 'a', 'c'))).toEqual(['1 b', '2 c', '3 a', '4 d']);
  expect(order(movedPhoto(rows('a', 'b'), 'a', 'gone'))).toEqual(['1 a', '2 b']);
});

test('photos drawn anew stay where they were, and left out; new ones come last', () => {
  const drawn = rows('new', 'a', 'b-').map((row) => ({ ...row, include: true }));
  const kept = alikeRows(drawn, rows('b-', 'gone', 'a'));
  expect(order(kept)).toEqual(['1 b-', '2 a', '3 new']);
  expect(kept.map(({ include }) => include)).toEqual([false, true, true]);
});
