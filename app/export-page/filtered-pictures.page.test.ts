/*
 * Draws the same cropped, inverted photo once with filters on a reduced copy and once on the whole
 * file, and expects equal pixels.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../packages/canvas-engine/testing/page.ts';
import { picture } from '../../packages/canvas-engine/testing/records.ts';
import { withFilters } from './filtered-pictures.ts';

/**
 * Inverted colours, expected on either side of the file's middle. The crop shows file columns 800
 * to 1200 on page units 180 to 220, so 185 falls on column 850 and 215 on column 1150.
 */
const LEFT = [0, 119, 255, 255];
const RIGHT = [204, 153, 102, 255];

/** A large photo, small on the page: its filters work on fewer pixels, and each place must show what it showed before. */
test.each([
  { name: 'alone', type: 'image', places: [185] },
  { name: 'repeated over the page', type: 'imagePattern', places: [25, 185, 345] },
])('a cropped photo with filters, $name, shows the same part of its file', async ({ type, places }) => {
  const record = rectangle({
    type,
    qtvElementType: 'image',
    src: picture(2000, 2000),
    filters: [{ type: 'Invert' }],
    left: 180,
    top: 130,
    cropX: 800,
    cropY: 0,
    width: 400,
    height: 400,
    scaleX: 0.1,
    scaleY: 0.1,
  });
  const draw = async (resolution: number): Promise<number[][]> => {
    // The filters run only as `withFilters` ends, so the canvas has to be rendered again before
    // its pixels are read.
    const { canvas } = await withFilters(resolution, () => drawPage([record]));
    canvas.renderAll();
    return places.flatMap((x) => [pixel(canvas, x, 150), pixel(canvas, x + 30, 150)]);
  };
  const small = await draw(1);
  // An endless resolution puts the share above `MUCH_SMALLER`, so no copy is made.
  const whole = await draw(Infinity);
  expect(small).toEqual(whole);
  expect(small).toEqual(places.flatMap(() => [LEFT, RIGHT]));
});
