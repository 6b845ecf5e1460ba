import type { FrameOutline } from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';
import { scaledPath } from '../video/scaled-path.ts';

/** An outline that a canvas can fill, clip and stroke. */
export interface Shape {
  path: Path2D;
  rule: CanvasFillRule;
}

export function shapeOf(outline: FrameOutline): Shape {
  if (outline.kind === 'path') {
    const { d, x, y, w, h, evenOdd } = outline;
    return { path: scaledPath(d, w, h, x, y), rule: evenOdd ? 'evenodd' : 'nonzero' };
  }
  // Browsers draw the shadows of what they know to be a rectangle three times as fast.
  const path = new Path2D();
  if (outline.kind === 'rect') path.roundRect(outline.x, outline.y, outline.w, outline.h, outline.r);
  else path.ellipse(outline.cx, outline.cy, outline.rx, outline.ry, 0, 0, 2 * Math.PI);
  return { path, rule: 'nonzero' };
}

export const clipTo = (g: Context2D, { path, rule }: Shape): void => g.clip(path, rule);
export const fillShape = (g: Context2D, { path, rule }: Shape): void => g.fill(path, rule);
