import type { Size } from '@vantelle/design-format';
import { clamp } from '@vantelle/design-format/collage/index';
import type { Point } from '../state/collage-types.ts';

const GAP = 14;
/** The handle that turns an item stands over it. */
const LIFT = 22;
const EDGE = 4;

/** Where a bar stands that belongs to a box: over it, else under it, and always in sight. Everything in pixels of the screen. */
export function barPlace(of: Point & Size, bar: Size, area: Size, turns: boolean): Point {
  const over = of.y - GAP - bar.height - (turns ? LIFT : 0);
  const under = of.y + of.height + GAP;
  const most = Math.max(EDGE, area.height - bar.height - EDGE);
  return {
    x: clamp(of.x + (of.width - bar.width) / 2, EDGE, Math.max(EDGE, area.width - bar.width - EDGE)),
    y: over >= EDGE ? Math.min(over, most) : clamp(under, EDGE, most),
  };
}
