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
  const a4 = { width: 354, height: 500, print: { unit: 'mm' as const, width: 210, height: 297 } };
  expect([sizeIn(a4, 'mm'), sizeIn(a4, 'cm')]).toEqual([
    { width: 210, height: 297 },
    { width: 21, height: 29.7 },
  ]);
});

test('a video has the pixels that people chose, which are more than those of its canvas', () => {
  const video = { width: 540, height: 960, video: true };
  expect(sizeIn(video, 'px')).toEqual(post);
  expect(newSize(video, 720, 1280, 'px')).toEqual({ width: 360, height: 640, print: null });
});

test('a design for screens has the pixels that were typed, whatever its canvas has', () => {
  const story = { width: 540, height: 960, screen: post };
  expect(sizeIn(story, 'px')).toEqual(post);
  const typed = (width: number, height: number) => {
    const { print: _none, ...size } = newSize(story, width, height, 'px')!;
    return [size.width, size.height, sizeIn(size, 'px')];
  };
  expect(typed(1080, 1350)).toEqual([1080, 1350, { width: 1080, height: 1350 }]);
  expect(typed(540, 960)).toEqual([540, 960, { width: 540, height: 960 }]);
  expect(typed(4000, 4000)).toEqual([1000, 1000, { width: 4000, height: 4000 }]);
  expect(typed(1921, 1081)).toEqual([1921, 1081, { width: 1921, height: 1081 }]);
  expect(newSize(story, 30_000, 30_000, 'px')).toBeNull();
  expect(newSize(story, 5, 7, 'in')).toEqual({
    width: 480,
    height: 672,
    print: { unit: 'in', width: 5, height: 7 },
  });
});

test('a small page has the pixels of a new one, also where it was some metres wide before', () => {
  const banner = { width: 500, height: 750, print: { width: 5080, height: 7620, unit: 'mm' } } as const;
  expect(newSize(banner, 200, 300, 'mm')).toMatchObject({ width: 333, height: 500 });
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
  expect(newSize(card, 3000, 2100, 'px')).toMatchObject({
    print: { unit: 'in', width: 10, height: 7 },
    screen: { width: 3000, height: 2100 },
  });
  for (const width of [0, -1, 0.2, NaN, Infinity, 1e6]) expect(newSize(post, width, 100, 'px')).toBeNull();
});
