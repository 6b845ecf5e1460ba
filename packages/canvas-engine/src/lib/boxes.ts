import type { SceneObject } from '../contracts.ts';
import { Point, type TBBox, util } from '../scene.ts';

/** Whether two boxes overlap or touch. */
export const touch = (a: TBBox, b: TBBox): boolean =>
  Math.abs(a.left + a.width / 2 - b.left - b.width / 2) * 2 <= a.width + b.width &&
  Math.abs(a.top + a.height / 2 - b.top - b.height / 2) * 2 <= a.height + b.height;

/** What two boxes share; of boxes that lie apart, a box without a size. */
export function overlap(a: TBBox, b: TBBox): TBBox {
  const left = Math.max(a.left, b.left);
  const top = Math.max(a.top, b.top);
  const width = Math.min(a.left + a.width, b.left + b.width) - left;
  const height = Math.min(a.top + a.height, b.top + b.height) - top;
  return { left, top, width: Math.max(0, width), height: Math.max(0, height) };
}

/** The upright box around an object where it is now, in the coordinates of what holds it. */
export const boxOf = (object: SceneObject): TBBox =>
  util.makeBoundingBoxFromPoints(Object.values(object.calcACoords()));

/** The part of an object's surroundings that a drawing surface can show. */
export function shownBy(ctx: CanvasRenderingContext2D): TBBox {
  const { a, b, c, d, e, f } = ctx.getTransform().inverse();
  const { width, height } = ctx.canvas;
  const corners = [new Point(0, 0), new Point(width, 0), new Point(0, height), new Point(width, height)];
  return util.makeBoundingBoxFromPoints(corners.map((corner) => corner.transform([a, b, c, d, e, f])));
}
