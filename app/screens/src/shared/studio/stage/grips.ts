import type { Place } from '@vantelle/design-format/ink/points';
import { turned, type TurnedBox } from './turned-box.ts';

/** The corners and sides of a frame, by the compass. */
export const GRIPS = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'] as const;
export type Grip = (typeof GRIPS)[number];

export const isCorner = (grip: Grip): boolean => grip.length === 2;

const CURSORS = ['ns', 'nesw', 'ew', 'nwse'] as const;

/** The pointer over a grip, as its frame is turned. */
export function gripCursor(grip: Grip, rotation: number): string {
  const eighths = GRIPS.indexOf(grip) - 1 + Math.round(rotation / 45);
  return `${CURSORS[((eighths % 4) + 4) % 4]}-resize`;
}

/** Which way a grip pulls: 1 to the right and down, 0 not at all. */
const pullOf = (grip: Grip): Place => ({
  x: Number(grip.includes('e')) - Number(grip.includes('w')),
  y: Number(grip.includes('s')) - Number(grip.includes('n')),
});

/** A box of another size whose corner or side opposite the grip stays where it is. */
function held(box: TurnedBox, pull: Place, width: number, height: number): TurnedBox {
  const shift = turned(
    { x: (pull.x * (width - box.width)) / 2, y: (pull.y * (height - box.height)) / 2 },
    box.rotation,
  );
  return {
    x: box.x + box.width / 2 + shift.x - width / 2,
    y: box.y + box.height / 2 + shift.y - height / 2,
    width,
    height,
    rotation: box.rotation,
  };
}

/** Positions of upright lines (`x`) and level ones (`y`). */
export interface Lines {
  x: readonly number[];
  y: readonly number[];
}

export interface Sizing {
  grip: Grip;
  /** How far the pointer went, in project pixels. */
  travel: Place;
  keepsShape: boolean;
  /** No side gets shorter. */
  least: number;
  /** The height that follows from a width, as with the lines of a text; null for the one that the pointer draws. */
  heightFor?(width: number): number | null;
  /** How far the edges that move are to go on, to lines nearby. Boxes that are turned or keep their shape don't ask. */
  snap?(edges: Lines): Place;
}

function snapped(box: TurnedBox, pull: Place, size: { width: number; height: number }, snap: Sizing['snap']) {
  if (!snap || box.rotation) return size;
  const { width, height } = size;
  const edge = (way: number, start: number, length: number, next: number): number[] =>
    way ? [way > 0 ? start + next : start + length - next] : [];
  const on = snap({ x: edge(pull.x, box.x, box.width, width), y: edge(pull.y, box.y, box.height, height) });
  return { width: width + pull.x * on.x, height: height + pull.y * on.y };
}

/** The box whose grip is dragged, and how many times as large it is where it keeps its shape. */
export function sizedBox(box: TurnedBox, sizing: Sizing): { box: TurnedBox; factor: number } {
  const { grip, travel, keepsShape, least, heightFor, snap } = sizing;
  const pull = pullOf(grip);
  const way = turned(travel, -box.rotation);
  const drawn = {
    width: Math.max(least, box.width + pull.x * way.x),
    height: Math.max(least, box.height + pull.y * way.y),
  };
  if (keepsShape && isCorner(grip)) {
    const smallest = least / Math.min(box.width, box.height);
    const factor = Math.max(smallest, (drawn.width / box.width + drawn.height / box.height) / 2);
    return { box: held(box, pull, box.width * factor, box.height * factor), factor };
  }
  const { width, height } = snapped(box, pull, drawn, snap);
  const own = pull.x ? (heightFor?.(width) ?? null) : null;
  return { box: held(box, pull, width, own === null ? height : Math.max(least, own)), factor: 1 };
}

/** The rotation that turns a frame's top towards the pointer, in degrees from -90 to 270. */
export const angleTo = (middle: Place, pointer: Place): number =>
  (Math.atan2(pointer.y - middle.y, pointer.x - middle.x) * 180) / Math.PI + 90;
