import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import sharp from 'sharp';
import { afterAll, expect, test } from 'vitest';
import type { Rows } from '../../export-page/rasterize.ts';
import { inStrips, isTooLarge, stripsOf } from './large-pictures.ts';

const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-strips-'));
afterAll(() => fs.rmSync(folder, { recursive: true }));

test('a picture that no surface can hold is whole, from top to bottom, and says its resolution', async () => {
  const size = { width: 20_000, height: 20_000 };
  expect([isTooLarge(size), isTooLarge({ width: 16_384, height: 16_384 })]).toEqual([true, false]);
  const strips = stripsOf(size);
  expect(strips[0]).toEqual({ top: 0, height: 2500 });
  expect(strips.reduce((sum, { height }) => sum + height, 0)).toBe(20_000);
  // Each strip is as dark as it lies low.
  const draw = ({ top, height }: Rows): Promise<Uint8Array> => {
    const grey = 255 - top / 100;
    const background = { r: grey, g: grey, b: grey };
    return sharp({ create: { width: 20, height: height / 100, channels: 3, background } })
      .png()
      .toBuffer();
  };
  for (const format of ['png', 'jpeg'] as const) {
    const file = path.join(folder, `whole.${format}`);
    await (
      await inStrips(size, draw, { format }, 300)
    )(file);
    expect(await sharp(file).metadata()).toMatchObject({ format, width: 20, height: 200, density: 300 });
    const { data, info } = await sharp(file).raw().toBuffer({ resolveWithObject: true });
    const greys = [0, 60, 199].map((row) => data[row * info.width * info.channels]!);
    [255, 205, 80].forEach((grey, at) => expect(Math.abs(greys[at]! - grey)).toBeLessThan(4));
  }
});
