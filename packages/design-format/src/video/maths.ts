import { TAU } from '../shapes/numbers.ts';
import type { Side } from './types.ts';

export { TAU };

export const clamp = (value: number, least: number, most: number): number =>
  Math.min(Math.max(value, least), most);

export const clamp01 = (value: number): number => clamp(value, 0, 1);

/** From 0 at `from` to 1 at `to`, slow at both ends. */
export function smooth(from: number, to: number, at: number): number {
  const share = clamp01((at - from) / (to - from));
  return share * share * (3 - 2 * share);
}

/** A hump between two points, 1 in its middle and 0 outside. */
export const bell = (from: number, to: number, at: number): number =>
  at <= from || at >= to ? 0 : Math.sin((Math.PI * (at - from)) / (to - from));

const BOUNCES = [
  [1 / 2.75, 0, 0],
  [2 / 2.75, 1.5 / 2.75, 0.75],
  [2.5 / 2.75, 2.25 / 2.75, 0.9375],
  [Infinity, 2.625 / 2.75, 0.984375],
] as const;

function bounce(at: number): number {
  const [, middle, floor] = BOUNCES.find(([end]) => at < end)!;
  return 7.5625 * (at - middle) ** 2 + floor;
}

const BACK = 1.70158;

const EASES: Readonly<Record<string, (at: number) => number>> = {
  easeIn: (at) => at ** 3,
  easeOut: (at) => 1 - (1 - at) ** 3,
  easeInOut: (at) => (at < 0.5 ? 4 * at ** 3 : 1 - (2 - 2 * at) ** 3 / 2),
  back: (at) => 1 + (BACK + 1) * (at - 1) ** 3 + BACK * (at - 1) ** 2,
  bounce,
  elastic: (at) => 2 ** (-10 * at) * Math.sin(((10 * at - 0.75) * TAU) / 3) + 1,
};

/** How far a movement has come after a share of its time; an unknown easing goes evenly. */
export function ease(easing: string, time: number): number {
  const at = clamp01(time);
  // Exactly at its ends, where some curves would miss them by a hair.
  return at > 0 && at < 1 && Object.hasOwn(EASES, easing) ? EASES[easing]!(at) : at;
}

export const OPPOSITE: Readonly<Record<Side, Side>> = {
  left: 'right',
  right: 'left',
  up: 'down',
  down: 'up',
};

/** The offset of a distance towards a side; any unknown one counts as down. */
export function towards(side: Side, distance: number): { dx: number; dy: number } {
  if (side === 'left' || side === 'right') return { dx: side === 'left' ? -distance : distance, dy: 0 };
  return { dx: 0, dy: side === 'up' ? -distance : distance };
}

/** The way across a box from one of its sides. */
export interface Sweep {
  /** The length of the way, and how wide it is. */
  len: number;
  across: number;
  /** Takes a point of the way, `x` along it and `y` across, to its place in the box: what `transform` of a canvas takes. */
  matrix: readonly [a: number, b: number, c: number, d: number, e: number, f: number];
  /** The same for a single point. */
  at(along: number, across: number): readonly [x: number, y: number];
}

/** The way across a box from the side named; any unknown one counts as the left. */
export function sweep(side: Side | undefined, width: number, height: number): Sweep {
  const ways = {
    left: [1, 0, 0, 1, 0, 0],
    right: [-1, 0, 0, 1, width, 0],
    up: [0, 1, 1, 0, 0, 0],
    down: [0, -1, 1, 0, 0, height],
  } as const;
  const matrix = ways[side ?? 'left'] ?? ways.left;
  const [a, b, c, d, e, f] = matrix;
  const [len, across] = a === 0 ? [height, width] : [width, height];
  return { len, across, matrix, at: (x, y) => [a * x + c * y + e, b * x + d * y + f] };
}
