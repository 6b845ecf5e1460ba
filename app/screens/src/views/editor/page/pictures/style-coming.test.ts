import { expect, test } from 'vitest';
import { styleComing, toldOf } from './style-coming.ts';

test('the last style that is worked out is told of until it is there, also when an earlier one fails', async () => {
  const picture = { data: new Uint8ClampedArray(4), width: 1, height: 1 };
  const flat = Promise.withResolvers<null>();
  const comic = Promise.withResolvers<null>();
  const paint = toldOf((_picture, style) => (style === 'flat' ? flat : comic).promise);
  const size = { width: 1, height: 1 };
  const first = paint(picture, 'flat', {}, size);
  const last = paint(picture, 'comic', {}, size);
  flat.reject(new Error('The worker is gone.'));
  await expect(first).rejects.toThrow('gone');
  expect(styleComing()).toBe('comic');
  comic.resolve(null);
  await last;
  expect(styleComing()).toBe(null);
});
