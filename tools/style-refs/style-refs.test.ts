/*
 * Holds the PNG reader and writer against sharp, and the painting of `Pic` against pixels worked
 * out by hand. The first two tests share one small picture with transparency, which `drawn` wraps
 * anew for each way of writing it. The last one reads its stroke back through `decodePNG`, so it
 * relies on the reader that the first test checks.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { Pic, S } from './pic.ts';
import { decodePNG, encodePNG } from './png.ts';

/** A picture in which every filter of a row gets its turn. */
const width = 40;
const height = 30;
const rgba = Uint8Array.from({ length: width * height * 4 }, (_, i) => {
  const channel = i % 4;
  const x = Math.floor(i / 4) % width;
  const y = Math.floor(i / 4 / width);
  // Row 0 is zero throughout, its alpha too, so it has to come out white.
  return (x * (y % 5) * 7 + y * channel * 3 + ((x * y) % 11) * (y % 3)) % 256;
});
const drawn = () => sharp(rgba, { raw: { width, height, channels: 4 } });

test('pictures are read as other programs write them, laid on white', async () => {
  const onWhite = Uint8Array.from({ length: width * height * 3 }, (_, i) => {
    const from = Math.floor(i / 3) * 4;
    // The same blend as in `decodePNG`, written another way: a value of 100 with alpha 51 gives
    // 255 − 155 × 0.2 = 224.
    return Math.round(255 + ((rgba[from + (i % 3)]! - 255) * rgba[from + 3]!) / 255);
  });
  const read = decodePNG(await drawn().png({ adaptiveFiltering: true }).toBuffer());
  expect(read).toEqual({ width, height, rgb: onWhite });

  const written = sharp(encodePNG(width, height, onWhite));
  expect(await written.metadata()).toMatchObject({ width, height, channels: 3 });
  expect(new Uint8Array(await written.raw().toBuffer())).toEqual(onWhite);
});

test('what would be read wrongly is refused', async () => {
  // Each key is the message that `decodePNG` has to throw for the picture beside it.
  const kinds = {
    'colour type 3': drawn().png({ palette: true, colours: 256 }),
    'png kind': drawn().png({ progressive: true }),
  };
  for (const [refusal, picture] of Object.entries(kinds)) {
    const file = await picture.toBuffer();
    expect(() => decodePNG(file)).toThrow(refusal);
  }
  // Sixteen bits a channel: the header's depth isn't 8, so it is refused before any pixel is
  // unpacked.
  const deep = await drawn().toColourspace('rgb16').png().toBuffer();
  expect(() => decodePNG(deep)).toThrow('png kind');
});

test('a stroke stays in the picture, and covers each pixel once', () => {
  const pic = new Pic([200, 100, 50]);
  // Starts left of the picture and turns back at x = 9, so the stretch from 4 to 9 is walked
  // twice.
  const line = [
    [-20, 1],
    [9, 1],
    [4, 1],
  ] as const;
  // Red becomes 200 × 0.5 + 0 = 100, while a glaze of 255 leaves green and blue as they were. A
  // width of 2 around y = 1 reaches rows 0 to 2.
  pic.stroke(line, { width: 2, colour: () => [0, 255, 255], opacity: () => 0.5, isGlaze: true });
  const { rgb } = decodePNG(pic.png());
  const glazed = Array.from({ length: S * S }, (_, i) => i).filter((i) => rgb[i * 3] !== 200);
  expect(glazed).toEqual([0, 1, 2].flatMap((y) => Array.from({ length: 10 }, (_, x) => y * S + x)));
  expect([...rgb.subarray(0, 3)]).toEqual([100, 100, 50]);
});
