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

/** A photo's file with fine details. */
async function detailedPhoto(): Promise<HTMLImageElement> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 300, height: 240 });
  const context = canvas.getContext('2d')!;
  for (let at = 0; at < 3000; at++) {
    context.fillStyle = `hsl(${(at * 47) % 360} 70% ${(at * 31) % 100}%)`;
    context.fillRect((at * 53) % 300, (at * 89) % 240, 9, 7);
  }
  const image = new Image();
  image.src = canvas.toDataURL('image/jpeg');
  await image.decode();
  return image;
}

test('a photo that is made smaller at once has the very pixels of one that was read elsewhere', async () => {
  const file = await detailedPhoto();
  const size = { width: 262, height: 210 };
  const elsewhere = new OffscreenCanvas(size.width, size.height).getContext('2d', {
    willReadFrequently: true,
  })!;
  elsewhere.imageSmoothingQuality = 'high';
  elsewhere.drawImage(await createImageBitmap(file), 0, 0, size.width, size.height);
  const [one, other] = [smallCopy(file, size).getContext('2d')!, elsewhere].map(
    (context) => context.getImageData(0, 0, size.width, size.height).data,
  );
  expect(one!.filter((value, at) => value !== other![at]).length).toBe(0);
});
