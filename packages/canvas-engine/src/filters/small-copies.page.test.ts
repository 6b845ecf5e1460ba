import { expect, test } from 'vitest';
import { setPictureReader, smallCopy } from './small-copies.ts';

/** A photo's file with fine details. */
async function photo(): Promise<HTMLImageElement> {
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
  setPictureReader(undefined);
  const [file, size] = [await photo(), { width: 262, height: 210 }];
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
