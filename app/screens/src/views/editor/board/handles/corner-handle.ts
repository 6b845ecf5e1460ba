import { Point, util } from '@vantelle/canvas-engine/scene';
import type { FindHandles } from './handle.ts';
import { cornerBox, Corners } from '../../page/shapes/corners.ts';

/** From the corner of a box to its handle, in screen pixels, when the corner is sharp. */
const LEAST_INSET = 16;

/** The shortest side, in screen pixels, that has room for the handle beside what moves the box. */
const LEAST_SIDE = 56;

/** The middle of a box is for moving it: the handle of a circle keeps so much of each side away. */
const MIDDLE = 1 / 6;

/** Rounds the corners of a box by hand: it lies inside the first corner, at its rounding. */
export const cornerHandle: FindHandles = (page, element, zoom) => {
  const box = cornerBox(element);
  if (!box || !(box.width > 0 && box.height > 0)) return null;
  const { scaleX, scaleY } = element;
  if (Math.min(box.width * Math.abs(scaleX), box.height * Math.abs(scaleY)) * zoom < LEAST_SIDE) return null;
  const inset = (radius: number, scale: number, length: number): number =>
    Math.min(Math.max(radius, LEAST_INSET / zoom / (Math.abs(scale) || 1)), length / 2);
  const corner = new Point(
    inset(box.rx, scaleX, box.width) - box.width / 2,
    inset(box.ry, scaleY, box.height) - box.height / 2,
  );
  const free = new Point(box.width * MIDDLE, box.height * MIDDLE);
  if (-corner.x < free.x && -corner.y < free.y) corner.setXY(-free.x, -free.y);
  const matrix = element.calcTransformMatrix();
  const toBox = util.invertTransform(matrix);
  const { x, y } = corner.transform(matrix);
  return {
    handles: [
      {
        id: 'radius',
        x,
        y,
        hint: 'Drag to round the corners',
        grab: () => (to, how) => {
          const place = new Point(to.x, to.y).transform(toBox);
          const across = (place.x + box.width / 2) * Math.abs(scaleX);
          const down = (place.y + box.height / 2) * Math.abs(scaleY);
          page.use(Corners).setCornerRadius(Math.max(0, Math.round(Math.min(across, down))), how);
        },
      },
    ],
  };
};
