import type { Place } from '../board.ts';

/** A box on what the stage scrolls. */
export interface StageBox extends Place {
  width: number;
  height: number;
}

/** The part of the stage that is in sight. */
export interface View extends StageBox {
  /** Room at the top that belongs to the toolbar. */
  top: number;
}

const BAR = 36;
const GAP = 14;
/** A bar above its element leaves room for the handle that turns it. */
const LIFT = 28;
const EDGE = 4;
const SIDE = 80;

const between = (value: number, low: number, high: number): number =>
  Math.round(Math.max(low, Math.min(high, value)));

/** Where the middle of a bar's upper edge stands: below its element, or above it near the foot of the board. */
export function barPlace(element: StageBox, view: View, lift = LIFT): Place {
  const foot = view.y + view.height - EDGE;
  const below = element.y + element.height + GAP;
  const y = below + BAR > foot ? element.y - GAP - BAR - lift : below;
  return {
    x: between(element.x + element.width / 2, view.x + SIDE, view.x + view.width - SIDE),
    y: between(y, view.y + view.top, foot - BAR),
  };
}
