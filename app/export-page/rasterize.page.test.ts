import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../packages/canvas-engine/testing/page.ts';
import { VIDEO } from '../../packages/canvas-engine/testing/video.ts';
import { thumbnail } from './page-pictures.ts';
import { rasterize, rasterizeMarked } from './rasterize.ts';

type Colour = (x: number, y: number) => number[];

/** A picture's size and colours. */
async function read(picture: string | Uint8Array): Promise<{ size: number[]; at: Colour }> {
  const image = new Image();
  image.src = typeof picture === 'string' ? picture : URL.createObjectURL(new Blob([picture as never]));
  await image.decode();
  const { naturalWidth, naturalHeight } = image;
  const surface = new OffscreenCanvas(naturalWidth, naturalHeight);
  const context = surface.getContext('2d')!;
  context.drawImage(image, 0, 0);
  return { size: [naturalWidth, naturalHeight], at: (x, y) => [...context.getImageData(x, y, 1, 1).data] };
}

const RED = [255, 0, 0, 255];
const WHITE = [255, 255, 255, 255];
const BLACK = [0, 0, 0, 255];
const CLEAR = [0, 0, 0, 0];

test('the page comes out at any scale, in whole pixels', async () => {
  const { canvas } = await drawPage([rectangle({ left: 0, top: 0, width: 400, height: 300 })], {
    background: '',
  });
  // 400 times this is a hair below 1234.
  const picture = await read(rasterize({ multiplier: 3.0849999999999995, format: 'png' }));
  expect(picture.size).toEqual([1234, 925]);
  expect(picture.at(1232, 923)).toEqual(RED);
  expect(pixel(canvas, 10, 10)).toEqual(RED);
});

test('only a PNG can be see-through, and then objects may punch holes', async () => {
  const hole = rectangle({
    left: 20,
    top: 30,
    width: 20,
    height: 20,
    globalCompositeOperationInDownload: 'destination-out',
  });
  const { canvas } = await drawPage([rectangle(), hole], { background: '#00ff00' });
  const clear = await read(rasterize({ multiplier: 1, format: 'png', transparent: true }));
  expect([clear.at(5, 5), clear.at(30, 40), clear.at(80, 40)]).toEqual([CLEAR, CLEAR, RED]);
  const solid = await read(rasterize({ multiplier: 1, format: 'png' }));
  expect([solid.at(5, 5), solid.at(30, 40)]).toEqual([[0, 255, 0, 255], RED]);
  for (const colour of ['', 'transparent']) {
    canvas.backgroundColor = colour;
    const jpeg = rasterize({ multiplier: 1, format: 'jpeg', quality: 1, transparent: true });
    const png = rasterize({ multiplier: 1, format: 'png' });
    expect([(await read(jpeg)).at(5, 5), (await read(png)).at(5, 5)]).toEqual([WHITE, WHITE]);
    expect(canvas.backgroundColor).toBe(colour);
  }
});

const size = { multiplier: 1, width: 400, height: 300 };
const plain = { size, format: 'png', quality: 0.92, transparent: false } as const;

test('trim marks stand on the trim lines in a margin and stop short of the page', async () => {
  await drawPage([], { background: '#ff0000' });
  const marks = { zone: 75, thickness: 0.3, gap: 25 };
  const marked = await read(await rasterizeMarked({ ...plain, marks }));
  expect(marked.size).toEqual([550, 450]);
  expect([marked.at(75, 0), marked.at(75, 49), marked.at(75, 50)]).toEqual([BLACK, BLACK, WHITE]);
  expect([marked.at(549, 375), marked.at(500, 375), marked.at(499, 375)]).toEqual([BLACK, BLACK, WHITE]);
  expect([marked.at(76, 10), marked.at(75, 75), marked.at(474, 374)]).toEqual([WHITE, RED, RED]);
  const clear = await read(
    await rasterizeMarked({ ...plain, transparent: true, marks: { ...marks, gap: 75 } }),
  );
  expect([clear.at(75, 0), clear.at(2, 2)]).toEqual([CLEAR, CLEAR]);
});

test('a picture can be drawn in strips, with its marks', async () => {
  await drawPage([rectangle({ top: 100, height: 150 })], { background: '#ffffff' });
  const marks = { zone: 75, thickness: 0.3, gap: 25 };
  const whole = await read(await rasterizeMarked({ ...plain, marks }));
  for (const rows of [
    { top: 0, height: 200 },
    { top: 200, height: 250 },
  ]) {
    const strip = await read(await rasterizeMarked({ ...plain, marks, rows }));
    expect(strip.size).toEqual([550, rows.height]);
    for (const [x, y] of [
      [75, 10],
      [100, 150],
      [100, 190],
      [475, 240],
    ] as const)
      // prettier-ignore
      if (y < rows.height) expect(strip.at(x, y)).toEqual(whole.at(x, y + rows.top));
  }
});

test('without a margin it is a plain picture file', async () => {
  await drawPage();
  const marks = { zone: 0, thickness: 1, gap: 0 };
  const png = await rasterizeMarked({ ...plain, marks });
  const jpeg = await rasterizeMarked({ ...plain, format: 'jpeg', marks });
  expect((await read(png)).size).toEqual([400, 300]);
  expect(png.slice(0, 4)).toEqual(new Uint8Array([0x89, 0x50, 0x4e, 0x47]));
  expect(jpeg.slice(0, 3)).toEqual(new Uint8Array([0xff, 0xd8, 0xff]));
});

test('a page whose clip shows next to nothing at first is pictured with a later moment', async () => {
  // The clip is red, then blue.
  const clip = { type: 'image', src: '', videoSrc: VIDEO, qtvCurrentTime: 0.1 };
  await drawPage([rectangle({ ...clip, left: 0, top: 0, width: 200, height: 300 })], {
    background: '#ff0000',
  });
  const { at } = await read(await thumbnail({ side: 100 }));
  const [red, , blue] = at(20, 20);
  expect([red! < 60, blue! > 190, at(80, 20)[0]! > 240]).toEqual([true, true, true]);
});
