/*
 * Draws a line of no length beside an ordinary one and reads a pixel on each, once with round ends
 * and once with butt ends.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';

test('a line that leads nowhere is a dot when its ends are round, beside other lines too', async () => {
  const path = [
    ['M', 50, 50],
    ['L', 50, 50],
    ['M', 120, 50],
    ['L', 200, 50],
  ];
  const looks = { type: 'path', path, fill: '', stroke: '#ff0000', strokeWidth: 20 };
  const colours = async (strokeLineCap: string) => {
    // Half the stroke of 20 lies outside the points, so 40 keeps them at 50.
    const { canvas } = await drawPage([rectangle({ ...looks, strokeLineCap, left: 40, top: 40 })]);
    return [50, 150].map((x) => pixel(canvas, x, 50).slice(0, 3).join());
  };
  expect(await colours('round')).toEqual(['255,0,0', '255,0,0']);
  expect(await colours('butt')).toEqual(['255,255,255', '255,0,0']);
});
