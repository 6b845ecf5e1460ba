/*
 * Draws outlines with different dashes and checks both the pixels on the board and the dash style
 * in the SVG, since each has its own hook.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';

test('dashes that are too fine to be told apart are a line, on the board and in files', async () => {
  const looks = { left: 20, top: 20, width: 200, fill: '', stroke: '#ff0000', strokeWidth: 20 };
  const drawn = async (strokeDashArray: number[], more: object = {}) => {
    const { canvas } = await drawPage([rectangle({ ...looks, ...more, strokeDashArray })]);
    // Green is 0 on the red outline and 255 on the white ground, so a highest value of 0 means no
    // gap.
    const ground = Array.from({ length: 40 }, (_, x) => pixel(canvas, 50 + x, 30)[1]!);
    const [object] = canvas.getObjects();
    return [Math.max(...ground), /stroke-dasharray: ([^;]+)/.exec(object!.toSVG())?.[1]];
  };
  expect(await drawn([0.02, 0.02])).toEqual([0, 'none']);
  expect(await drawn([10, 10])).toEqual([255, '10 10']);
  // An outline that grows with its element has larger ones.
  const large = { width: 2, height: 2, strokeWidth: 0.2, scaleX: 100, scaleY: 100, strokeUniform: false };
  // The dashes repeat after 0.2, which is below 0.25 until the scale of 100 makes it 20.
  expect(await drawn([0.1, 0.1], large)).toEqual([255, '0.1 0.1']);
});
