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
/** Between a bar and a handle. */
const CLEAR = 4;
const EDGE = 4;
/** Half the width of a bar with a few buttons. */
const SIDE = 80;
/** How far from its element a bar may stand, beyond what lies close round that. */
const REACH = 120;

const between = (value: number, low: number, high: number): number =>
  Math.round(Math.max(low, Math.min(high, value)));

/** How much of a box a bar would cover at this place. */
function coveredOf({ x, y, width, height }: StageBox, bar: Place, side: number): number {
  const across = Math.min(x + width, bar.x + side) - Math.max(x, bar.x - side);
  const down = Math.min(y + height, bar.y + BAR) - Math.max(y, bar.y);
  return Math.max(0, across) * Math.max(0, down);
}

export interface BarOptions {
  /** Half the width of the bar. */
  side?: number;
  others?: readonly StageBox[];
  /** What the element is turned and pulled by. */
  handles?: readonly StageBox[];
}

/**
 * Where the middle of a bar's upper edge stands: below its element, if that is free. Else it stands above or beside it,
 * among close lines of a text beyond the next ones, and in one that fills the view within it, where it leaves the handles
 * free. It hides others before what is chosen.
 */
export function barPlace(
  element: StageBox,
  view: View,
  { side = SIDE, others = [], handles = [] }: BarOptions = {},
): Place {
  const { x, y, width, height } = element;
  const top = Math.min(y - GAP, ...handles.map((handle) => handle.y - CLEAR));
  const bottom = Math.max(y + height + GAP, ...handles.map((handle) => handle.y + handle.height + CLEAR));
  const left = Math.min(x - GAP, ...handles.map((handle) => handle.x - CLEAR)) - side;
  const right = Math.max(x + width + GAP, ...handles.map((handle) => handle.x + handle.width + CLEAR)) + side;
  const middle = x + width / 2;
  const inSight = (place: Place): Place => ({
    x: between(place.x, view.x + EDGE + side, view.x + view.width - EDGE - side),
    y: between(place.y, view.y + view.top, view.y + view.height - EDGE - BAR),
  });
  // The lower ones have no handle beside them.
  const levels = [y + height / 2, y + (height * 3) / 4].map((level) => level - BAR / 2);
  const away = (level: number): number => Math.max(y - BAR - level, level - y - height);
  const beyond = others
    .flatMap((other) => [other.y + other.height + GAP, other.y - GAP - BAR])
    .filter((level) => away(level) > 0 && away(level) < REACH)
    .toSorted((one, other) => away(one) - away(other));
  const round = [{ x: middle, y: top - BAR }]
    .concat(levels.flatMap((level) => [right, left].map((beside) => ({ x: beside, y: level }))))
    .concat(beyond.map((level) => ({ x: middle, y: level })))
    .map(inSight)
    .filter((bar) => coveredOf(element, bar, side) === 0);
  const places = [
    inSight({ x: middle, y: bottom }),
    ...round,
    inSight({ x: middle, y: y + height - GAP - BAR }),
  ];
  const covered = (boxes: readonly StageBox[], bar: Place): number =>
    boxes.reduce((sum, box) => sum + coveredOf(box, bar, side), 0);
  // What must stay free comes first.
  const hidden = (bar: Place): number[] => [handles, [element], others].map((boxes) => covered(boxes, bar));
  return places
    .map((bar) => ({ bar, hidden: hidden(bar) }))
    .reduce((best, place) => (isLess(place.hidden, best.hidden) ? place : best)).bar;
}

/** Whether the first number that differs is the smaller one. */
const isLess = (numbers: readonly number[], others: readonly number[]): boolean => {
  const at = numbers.findIndex((number, place) => number !== others[place]);
  return at >= 0 && numbers[at]! < others[at]!;
};
