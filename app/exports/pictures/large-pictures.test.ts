import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import sharp from 'sharp';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import type { Rows } from '../../export-page/rasterize.ts';
import type { ExportPage } from '../pages/export-page.ts';
import { drawPicture } from './export-images.ts';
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

test('a poster has more time to be drawn than a card; one that hangs is given up', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const afterMinutes = (minutes: number, width: number, height: number): Promise<string> => {
    const call = () => new Promise((resolve) => setTimeout(resolve, minutes * 60_000, Uint8Array.of(1)));
    const marks = { zone: 0, thickness: 0, gap: 0 };
    const measures = { design: { width, height, multiplier: 8 }, dpi: 600, marks };
    return drawPicture({ call } as unknown as ExportPage, 0, { format: 'jpeg' }, measures).then(
      () => 'drawn',
      (failure: Error) => failure.message,
    );
  };
  const drawings = [
    afterMinutes(3, 3000, 4200),
    afterMinutes(3, 10_800, 14_400),
    afterMinutes(60, 10_800, 14_400),
  ];
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(await Promise.all(drawings)).toEqual([
    'timeout 120000ms at rasterize',
    'drawn',
    'timeout 480000ms at rasterize',
  ]);
});
