/*
 * Draws the same 2:1 picture with and without a stated size, in a real page because it needs image
 * decoding and a canvas.
 */
import { expect, test } from 'vitest';
import { drawFile } from './drawn-file.ts';

test('an SVG file becomes a bitmap of its own proportions, whether it states its size or not', async () => {
  const svg = (size: string) =>
    new TextEncoder().encode(
      `<svg xmlns="http://www.w3.org/2000/svg" ${size}><rect width="200" height="100" fill="#00ff00"/></svg>`,
    );
  const stated = await drawFile({ svg: svg('width="200" height="100"'), side: 50 });
  expect(stated).toMatchObject({ width: 200, height: 100, isStated: true });
  const unstated = await drawFile({ svg: svg('viewBox="0 0 200 100"'), side: 50 });
  expect(unstated).toMatchObject({ width: 200, height: 100, isStated: false });
  const image = new Image();
  image.src = unstated.picture;
  await image.decode();
  // The longest side becomes 50, a scale of 50 / 200, so the height is 100 × 0.25 = 25.
  expect([image.naturalWidth, image.naturalHeight]).toEqual([50, 25]);
});
