import { outlinePath, type FrameOutline } from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';
import { scaledPath } from '../video/scaled-path.ts';

/** An outline that a canvas can fill, clip and stroke. */
export interface Shape {
  path: Path2D;
  rule: CanvasFillRule;
}

export function shapeOf(outline: FrameOutline): Shape {
  if (outline.kind !== 'path') return { path: new Path2D(outlinePath(outline)), rule: 'nonzero' };
  const { d, x, y, w, h, evenOdd } = outline;
  return { path: scaledPath(d, w, h, x, y), rule: evenOdd ? 'evenodd' : 'nonzero' };
}

export const clipTo = (g: Context2D, { path, rule }: Shape): void => g.clip(path, rule);
export const fillShape = (g: Context2D, { path, rule }: Shape): void => g.fill(path, rule);
