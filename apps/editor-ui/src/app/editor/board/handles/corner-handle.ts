import { Point, util } from '@vantelle/canvas-engine/scene';
import type { FindHandles } from './handle.ts';

/** From the corner of a box to its handle, in screen pixels, when the corner is sharp. */
const LEAST_INSET = 16;

/** Rounds the corners of a box by hand: it lies inside the first corner, at its rounding. */
export const cornerHandle: FindHandles = (bridge, element, zoom) => {
  const box = bridge.cornerBox(element);
  if (!box || !(box.width > 0 && box.height > 0)) return null;
  const inset = (radius: number, scale: number, length: number): number =>
    Math.min(Math.max(radius, LEAST_INSET / zoom / (Math.abs(scale) || 1)), length / 2);
  const corner = new Point(
    inset(box.rx, element.scaleX, box.width) - box.width / 2,
    inset(box.ry, element.scaleY, box.height) - box.height / 2,
  );
  const matrix = element.calcTransformMatrix();
  const toBox = util.invertTransform(matrix);
  const { x, y } = corner.transform(matrix);
  return {
    handles: [
      {
        ...{ id: 'radius', x, y, hint: 'Drag to round the corners' },
        grab: () => (to, isEnd) => {
          const place = new Point(to.x, to.y).transform(toBox);
          const across = (place.x + box.width / 2) * Math.abs(element.scaleX);
          const down = (place.y + box.height / 2) * Math.abs(element.scaleY);
          bridge.setCornerRadius(Math.max(0, Math.round(Math.min(across, down))), isEnd);
        },
      },
    ],
  };
};
