import { expect, test } from 'vitest';
import { newSize, sizeIn } from './design-size.ts';

const card = { width: 1500, height: 2100, print: { unit: 'in' as const, width: 5, height: 7 } };
const post = { width: 1080, height: 1920 };

test('a size is shown in any unit', () => {
  expect([sizeIn(card, 'cm'), sizeIn(card, 'mm'), sizeIn(post, 'in')]).toEqual([
    { width: 12.7, height: 17.78 },
    { width: 127, height: 177.8 },
    { width: 11.25, height: 20 },
  ]);
});

test('a video has the pixels that people chose, which are more than those of its canvas', () => {
  const video = { width: 540, height: 960, video: true };
  expect(sizeIn(video, 'px')).toEqual(post);
  expect(newSize(video, 720, 1280, 'px')).toEqual({ width: 360, height: 640, print: null });
});

test('a typed size becomes pixels, and the printed size follows', () => {
  expect(newSize(card, 10, 15, 'cm')).toEqual({
    width: 1181,
    height: 1772,
    print: { unit: 'cm', width: 10, height: 15 },
  });
  const tall = newSize(card, 250, 213.4, 'mm')!;
  expect(sizeIn({ ...tall, print: tall.print! }, 'mm')).toEqual({ width: 250, height: 213.4 });
  for (const [width, height] of [
    [99.5, 210],
    [50.5, 297],
    [33.3, 419.9],
  ] as const) {
    const narrow = newSize(card, width, height, 'mm')!;
    expect(sizeIn({ ...narrow, print: narrow.print! }, 'mm')).toEqual({ width, height });
  }
  expect(newSize(card, 3000, 2100, 'px')?.print).toEqual({ unit: 'in', width: 10, height: 7 });
  expect(newSize(post, 500, 400, 'px')).toEqual({ width: 500, height: 400, print: null });
  for (const width of [0, -1, 0.2, NaN, Infinity, 1e6]) expect(newSize(post, width, 100, 'px')).toBeNull();
});
