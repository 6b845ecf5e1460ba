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
/** Half the width of a bar. */
const SIDE = 80;

const between = (value: number, low: number, high: number): number =>
  Math.round(Math.max(low, Math.min(high, value)));

/** How much of a box a bar would cover at this place. */
function coveredOf({ x, y, width, height }: StageBox, bar: Place): number {
  const across = Math.min(x + width, bar.x + SIDE) - Math.max(x, bar.x - SIDE);
  const down = Math.min(y + height, bar.y + BAR) - Math.max(y, bar.y);
  return Math.max(0, across) * Math.max(0, down);
}

/**
 * Where the middle of a bar's upper edge stands: below its element, or above it near the foot of the board. Where that
 * covers some of the `others`, it stands on the side on which it covers least.
 */
export function barPlace(
  element: StageBox,
  view: View,
  { lift = LIFT, others = [] }: { lift?: number; others?: readonly StageBox[] } = {},
): Place {
  const { x, y, width, height } = element;
  const foot = view.y + view.height - EDGE;
  const inSight = (place: Place): Place => ({
    x: between(place.x, view.x + SIDE, view.x + view.width - SIDE),
    y: between(place.y, view.y + view.top, foot - BAR),
  });
  const [middle, level] = [x + width / 2, y + (height - BAR) / 2];
  const below = { x: middle, y: y + height + GAP };
  const above = { x: middle, y: y - GAP - BAR - lift };
  const usual = inSight(below.y + BAR > foot ? above : below);
  const covered = (bar: Place): number => others.reduce((sum, other) => sum + coveredOf(other, bar), 0);
  const elsewhere = [above, { x: x + width + GAP + SIDE, y: level }, { x: x - GAP - SIDE, y: level }]
    .map(inSight)
    .filter((bar) => coveredOf(element, bar) === 0);
  const places = [usual, ...elsewhere].map((bar) => ({ bar, hidden: covered(bar) }));
  return places.reduce((best, place) => (place.hidden < best.hidden ? place : best)).bar;
}
