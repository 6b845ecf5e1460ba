/*
 * Paints small pictures from coloured boxes, passes them through `withoutPage`, and reads single
 * pixels of the result. At 200 × 100 they stay below the size at which pictures are scaled down,
 * so the coordinates painted are the coordinates read.
 */
import { expect, test } from 'vitest';
import { withoutPage } from './without-page.ts';

type Box = [color: string, x: number, y: number, width: number, height: number];

/** A picture of 200 × 100 pixels, made of boxes on a clear ground. */
const picture = async (...boxes: Box[]): Promise<HTMLImageElement> => {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [200, 100];
  const context = canvas.getContext('2d')!;
  // Later boxes cover earlier ones, so a page has to come first.
  for (const [color, ...box] of boxes) {
    context.fillStyle = color;
    context.fillRect(...box);
  }
  const image = new Image();
  image.src = canvas.toDataURL();
  await image.decode();
  return image;
};

const pixel = async (src: string, x: number, y: number): Promise<number[]> => {
  const image = new Image();
  image.src = src;
  await image.decode();
  const context = new OffscreenCanvas(200, 100).getContext('2d')!;
  context.drawImage(image, 0, 0);
  return [...context.getImageData(x, y, 1, 1).data];
};

const PAGE: Box = ['#ffffff', 0, 0, 200, 100];

test('on a white page the white goes, and all that lies there stays as it is, however pale', async () => {
  // White covers 16,600 of 20,000 pixels, a share of 0.83, and from 0.5 on it is paper.
  const { kind, src } = await withoutPage(
    await picture(
      PAGE,
      ['#000000', 50, 40, 20, 20],
      ['#fff6f8', 80, 20, 50, 60],
      ['#ff0000', 90, 40, 20, 20],
    ),
  );
  expect(kind).toBe('paper');
  expect(await pixel(src!, 5, 5)).toEqual([0, 0, 0, 0]);
  expect(await pixel(src!, 60, 50)).toEqual([0, 0, 0, 255]);
  // Five pixels inside the pale box, beyond the two-pixel rim that may be made softer.
  expect(await pixel(src!, 85, 50)).toEqual([255, 246, 248, 255]);
  expect(await pixel(src!, 100, 50)).toEqual([255, 0, 0, 255]);
});

test.each(['#0e9594', '#fffdf8'])(
  'of a poster in %s only the white margin goes, not the white inside it',
  async (ground) => {
    // The margin is 3,800 of 20,000 pixels, a share of 0.19: enough for a poster, too little for
    // paper, so enclosed white is kept.
    const { kind, src } = await withoutPage(
      await picture(PAGE, [ground, 10, 5, 180, 90], ['#ffffff', 90, 40, 20, 20]),
    );
    expect(kind).toBe('poster');
    expect(await pixel(src!, 5, 50)).toEqual([0, 0, 0, 0]);
    expect(await pixel(src!, 100, 50)).toEqual([255, 255, 255, 255]);
    expect((await pixel(src!, 30, 50))[3]).toBe(255);
  },
);

test('a picture that fills its frame, or has a clear edge, stays as it is', async () => {
  // The white corner is 100 of 20,000 pixels, 0.005, and below 0.02 nothing is taken away.
  const full = await picture(['#0e9594', 0, 0, 200, 100], ['#ffffff', 0, 0, 10, 10]);
  const clear = await picture(['#ffffff', 10, 10, 180, 80]);
  expect([await withoutPage(full), await withoutPage(clear)]).toEqual([
    { kind: 'as-is', src: null },
    { kind: 'as-is', src: null },
  ]);
  // Both calls find the answer already stored under the picture's address, hence the very same
  // object.
  expect(await withoutPage(full)).toBe(await withoutPage(full));
});
