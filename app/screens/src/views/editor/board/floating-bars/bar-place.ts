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
/** Half the width of a bar with a few buttons. */
const SIDE = 80;

const between = (value: number, low: number, high: number): number =>
  Math.round(Math.max(low, Math.min(high, value)));

/** How much of a box a bar would cover at this place. */
function coveredOf({ x, y, width, height }: StageBox, bar: Place, side: number): number {
  const across = Math.min(x + width, bar.x + side) - Math.max(x, bar.x - side);
  const down = Math.min(y + height, bar.y + BAR) - Math.max(y, bar.y);
  return Math.max(0, across) * Math.max(0, down);
}

export interface BarOptions {
  /** What stays free between an element and a bar above it. */
  lift?: number;
  /** Half the width of the bar. */
  side?: number;
  others?: readonly StageBox[];
}

/**
 * Where the middle of a bar's upper edge stands: below its element, or above it near the foot of the board. Where that
 * covers some of the `others`, it stands on the side on which it covers least.
 */
export function barPlace(
  element: StageBox,
  view: View,
  { lift = LIFT, side = SIDE, others = [] }: BarOptions = {},
): Place {
  const { x, y, width, height } = element;
  const foot = view.y + view.height - EDGE;
  const inSight = (place: Place): Place => ({
    x: between(place.x, view.x + side, view.x + view.width - side),
    y: between(place.y, view.y + view.top, foot - BAR),
  });
  const [middle, level] = [x + width / 2, y + (height - BAR) / 2];
  const below = { x: middle, y: y + height + GAP };
  const above = { x: middle, y: y - GAP - BAR - lift };
  const usual = inSight(below.y + BAR > foot ? above : below);
  const covered = (bar: Place): number => others.reduce((sum, other) => sum + coveredOf(other, bar, side), 0);
  const elsewhere = [above, { x: x + width + GAP + side, y: level }, { x: x - GAP - side, y: level }]
    .map(inSight)
    .filter((bar) => coveredOf(element, bar, side) === 0);
  const places = [usual, ...elsewhere].map((bar) => ({ bar, hidden: covered(bar) }));
  return places.reduce((best, place) => (place.hidden < best.hidden ? place : best)).bar;
}
