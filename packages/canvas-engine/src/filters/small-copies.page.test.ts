import { afterEach, expect, test, vi } from 'vitest';
import { comingCopy, setPictureReader, smallCopy } from './small-copies.ts';

async function photo(width: number, height: number): Promise<HTMLImageElement> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d')!.fillRect(0, 0, width, height);
  const image = Object.assign(new Image(), { src: canvas.toDataURL() });
  await image.decode();
  return image;
}

const red = ({ width, height }: { width: number; height: number }): ImageData =>
  new ImageData(
    Uint8ClampedArray.from({ length: width * height * 4 }, (_, at) =>
      at % 4 === 1 || at % 4 === 2 ? 0 : 255,
    ),
    width,
  );

const colour = (canvas: HTMLCanvasElement): number[] => [
  ...canvas.getContext('2d')!.getImageData(0, 0, 1, 1).data,
];

afterEach(() => setPictureReader(undefined));

test('a large photo is read elsewhere, once; what can’t be read there is drawn here', async () => {
  const size = { width: 40, height: 30 };
  const [large, small, strange] = await Promise.all([photo(80, 60), photo(40, 30), photo(80, 60)]);
  expect(comingCopy(large, size)).toBeUndefined();
  const read = vi.fn(async (file: HTMLImageElement) => (file === strange ? null : red(size)));
  setPictureReader(read);
  expect(comingCopy(small, size)).toBeUndefined();
  await Promise.all([comingCopy(large, size), comingCopy(large, size), comingCopy(strange, size)]);
  expect(comingCopy(large, size)).toBeUndefined();
  expect([read.mock.calls.length, colour(smallCopy(large, size)), colour(smallCopy(strange, size))]).toEqual([
    2,
    [255, 0, 0, 255],
    [0, 0, 0, 255],
  ]);
});

test('however many photos wait for their copies at once, each gets its own', async () => {
  const size = { width: 4, height: 3 };
  setPictureReader(async () => red(size));
  const waiting = new Set(await Promise.all(Array.from({ length: 9 }, () => photo(8, 6))));
  for (let round = 0; round < 3; round++) {
    await Promise.all([...waiting].flatMap((one) => comingCopy(one, size) ?? []));
    for (const one of waiting) if (comingCopy(one, size) === undefined) waiting.delete(one);
  }
  expect(waiting.size).toBe(0);
});
