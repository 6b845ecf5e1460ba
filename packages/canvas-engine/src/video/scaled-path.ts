import { withinReach } from '@vantelle/design-format/video/pen-way';

/** As far as a thousand times across the box. */
const FARTHEST = 100_000;

/** Path data in a box of 100 × 100, scaled to a place. */
export function scaledPath(data: string, w: number, h: number, x = 0, y = 0): Path2D {
  const path = new Path2D();
  path.addPath(new Path2D(withinReach(data, FARTHEST).data), { a: w / 100, d: h / 100, e: x, f: y });
  return path;
}
