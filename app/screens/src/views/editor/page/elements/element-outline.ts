/*
 * Builds an element's unscaled outline around 0, 0, with a rectangle for types that have no case
 * of their own.
 */
import { isRect, type SceneObject } from '@vantelle/canvas-engine';
import { Path, type Rect, util } from '@vantelle/canvas-engine/scene';

/** An element's outline about its middle, before it is sized and turned. */
export function outlineOf(element: SceneObject): Path2D {
  const { type, width, height } = element;
  const across = width / 2;
  const down = height / 2;
  // Only rects bring corner radii, later capped at half a side: 30 on a width of 40 becomes 20.
  const { rx = 0, ry = 0 }: Partial<Rect> = isRect(element) ? element : {};
  const outline = new Path2D();
  if (element instanceof Path) {
    // Shifting by the negative offset moves the path's middle to 0, 0.
    const { x, y } = element.pathOffset;
    outline.addPath(new Path2D(util.joinPath(element.path)), { e: -x, f: -y });
  } else if (type === 'circle' || type === 'ellipse') outline.ellipse(0, 0, across, down, 0, 0, 2 * Math.PI);
  else if (type === 'triangle') outline.addPath(new Path2D(`M0 ${-down}L${across} ${down}H${-across}Z`));
  else outline.roundRect(-across, -down, width, height, { x: Math.min(rx, across), y: Math.min(ry, down) });
  return outline;
}
