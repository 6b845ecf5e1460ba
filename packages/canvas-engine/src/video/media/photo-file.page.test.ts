import { expect, test } from 'vitest';
import { openPhoto, readPart } from './photo-file.ts';

/** A photo of 160 × 80 pixels: red, green, blue and white quarters, from the top left to the bottom right. */
async function photo(type: string): Promise<Uint8Array<ArrayBuffer>> {
  const g = new OffscreenCanvas(160, 80).getContext('2d')!;
  for (const [at, colour] of ['#ff0000', '#00ff00', '#0000ff', '#ffffff'].entries()) {
    g.fillStyle = colour;
    g.fillRect(80 * (at % 2), 40 * Math.floor(at / 2), 80, 40);
  }
  const file = await g.canvas.convertToBlob({ type, quality: 1 });
  return new Uint8Array(await file.arrayBuffer());
}

/** A quarter turn to the right, as cameras note it in front of a JPEG's pixels. */
// prettier-ignore
const TURNED = [0xff, 0xe1, 0, 34, 69, 120, 105, 102, 0, 0, 77, 77, 0, 42, 0, 0, 0, 8, 0, 1, 1, 18, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0];

const turned = (jpeg: Uint8Array): Uint8Array<ArrayBuffer> =>
  new Uint8Array([...jpeg.subarray(0, 2), ...TURNED, ...jpeg.subarray(2)]);

/** The same note as a part of a PNG, with its check sum. It comes after the head. */
const TURNED_PNG = [0, 0, 0, 26, 101, 88, 73, 102, ...TURNED.slice(10), 214, 103, 75, 105];

const turnedPng = (png: Uint8Array): Uint8Array<ArrayBuffer> =>
  new Uint8Array([...png.subarray(0, 33), ...TURNED_PNG, ...png.subarray(33)]);

/** The colours of a bitmap's quarters, as "#rgb" of their strongest bits. */
function quarters(bitmap: ImageBitmap): string[] {
  const g = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
  g.drawImage(bitmap, 0, 0);
  return [0, 1, 2, 3].map((at) => {
    const x = ((at % 2) + 0.5) * bitmap.width;
    const y = (Math.floor(at / 2) + 0.5) * bitmap.height;
    const [red, green, blue] = g.getImageData(x / 2, y / 2, 1, 1).data;
    return `#${[red, green, blue].map((value) => (value! >> 4).toString(16)).join('')}`;
  });
}

test.each<[string, string, (jpeg: Uint8Array<ArrayBuffer>) => Uint8Array<ArrayBuffer>, number[], string[]]>([
  ['a JPEG', 'image/jpeg', (file) => file, [160, 80], ['#f00', '#0f0', '#00f', '#fff']],
  ['a PNG', 'image/png', (file) => file, [160, 80], ['#f00', '#0f0', '#00f', '#fff']],
  [
    'a photo that lies on its side in its file',
    'image/jpeg',
    turned,
    [80, 160],
    ['#00f', '#f00', '#fff', '#0f0'],
  ],
  ['a PNG that lies on its side', 'image/png', turnedPng, [80, 160], ['#00f', '#f00', '#fff', '#0f0']],
])('reads %s in parts and in any size', async (_what, type, change, [width, height], colours) => {
  const url = URL.createObjectURL(new Blob([change(await photo(type))], { type }));
  const file = await openPhoto(url);
  expect([file.width, file.height]).toEqual([width, height]);
  const small = await readPart(file, { x: 0, y: 0, width: width!, height: height! }, 0.2);
  expect([small.width, small.height]).toEqual([width! / 5, height! / 5]);
  expect(quarters(small)).toEqual(colours);
  const corner = await readPart(file, { x: width! / 2, y: 0, width: width! / 2, height: height! / 2 }, 0.5);
  expect(quarters(corner)).toEqual(Array(4).fill(colours[1]));
});

test('a photo that was cut off shows what it has, and one that is gone fails', async () => {
  const whole = await photo('image/jpeg');
  const half = whole.slice(0, -30);
  const file = await openPhoto(URL.createObjectURL(new Blob([half], { type: 'image/jpeg' })));
  expect(quarters(await readPart(file, { x: 0, y: 0, width: 160, height: 80 }, 1))[0]).toBe('#f00');
  await expect(openPhoto('/gone.jpg')).rejects.toThrow();
});
