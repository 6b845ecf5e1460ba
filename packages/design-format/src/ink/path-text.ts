import type { Place } from './points.ts';

/** A command of path data with its numbers. */
export type PathCommand =
  | ['M' | 'L', number, number]
  | ['Q', number, number, number, number]
  | ['C', number, number, number, number, number, number]
  | ['Z'];

/** The share of a quarter circle's radius at which its handles lie. */
const QUARTER = 0.5522847498;
/** Round ends make a dot of a line as short as this. */
const DOT = 0.01;

/** How a stroke is drawn: its path, and the width to draw it with, or filled. */
export interface StrokePath {
  path: PathCommand[];
  width: number;
  filled: boolean;
}

/** Path data names hundredths of a pixel. */
export const rounded = (value: number): number => Math.round(value * 100) / 100 || 0;

export const pathText = (path: readonly PathCommand[]): string =>
  path.map((command) => command.join(' ')).join(' ');

/** The commands of a text that one of these functions wrote. */
export const pathOf = (text: string): PathCommand[] =>
  (text.match(/[A-Z][^A-Z]*/g) ?? []).map((command) => {
    const [name, ...numbers] = command.trim().split(' ');
    return [name, ...numbers.map(Number)] as PathCommand;
  });

/** One command of path data with its points. */
export const step = (command: 'M' | 'L' | 'Q' | 'C', ...places: readonly Place[]): string =>
  [command, ...places.flatMap(({ x, y }) => [rounded(x), rounded(y)])].join(' ');

export const line = (a: Place, b: Place): string => `${step('M', a)} ${step('L', b)}`;

export const polygonPath = (points: readonly Place[]): PathCommand[] => [
  ...points.map(({ x, y }, index): PathCommand => [index ? 'L' : 'M', rounded(x), rounded(y)]),
  ['Z'],
];

export const polygon = (points: readonly Place[]): string => pathText(polygonPath(points));

/** A whole ellipse, turned by an angle in radians. */
export function ellipse(x: number, y: number, rx: number, ry: number, angle = 0): string {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const at = (across: number, down: number): Place => ({
    x: x + across * rx * cos - down * ry * sin,
    y: y + across * rx * sin + down * ry * cos,
  });
  const corners = [at(1, 0), at(0, 1), at(-1, 0), at(0, -1)];
  const quarters = corners.map((from, index) => {
    const to = corners[(index + 1) % 4]!;
    const handle = (end: Place, other: Place): Place => ({
      x: end.x + (other.x - x) * QUARTER,
      y: end.y + (other.y - y) * QUARTER,
    });
    return step('C', handle(from, to), handle(to, from), to);
  });
  return [step('M', corners[0]!), ...quarters, 'Z'].join(' ');
}

/** The piece of a smooth line round one of its points, up to the middle of the way to the next. */
export const curveAt = ({ x, y }: Place, next: Place): PathCommand => [
  'Q',
  ...([rounded(x), rounded(y), rounded((x + next.x) / 2), rounded((y + next.y) / 2)] as const),
];

const isSame = (one: Place, other: Place): boolean =>
  rounded(one.x) === rounded(other.x) && rounded(one.y) === rounded(other.y);

/** A smooth line through the points; a single one is a dot, also when the pointer told of it several times. */
export function smoothPath(told: readonly Place[]): PathCommand[] {
  const [first] = told;
  if (!first) return [];
  const isDot = told.every((point) => isSame(point, first));
  const points = isDot ? [first, { x: first.x + DOT, y: first.y }] : told;
  const last = points.at(-1)!;
  const path: PathCommand[] = [['M', rounded(first.x), rounded(first.y)]];
  for (let index = 1; index < points.length - 1; index++)
    path.push(curveAt(points[index]!, points[index + 1]!));
  path.push(['L', rounded(last.x), rounded(last.y)]);
  return path;
}

export const smoothData = (points: readonly Place[]): string => pathText(smoothPath(points));

/** A point of a curve that is placed point by point; the curve leaves it towards (x + ox, y + oy) and comes from the other side. */
export interface Anchor extends Place {
  ox: number;
  oy: number;
}

/** The curve through its anchors, and on to a loose end such as the pointer. */
export function curveData(anchors: readonly Anchor[], closed: boolean, to?: Place): string {
  const all = to ? [...anchors, { ...to, ox: 0, oy: 0 }] : anchors;
  const [first] = all;
  if (!first || !anchors.length) return '';
  const isClosed = closed && all.length > 2;
  const ends = isClosed ? [...all.slice(1), first] : all.slice(1);
  const pieces = ends.map((end, index) => {
    const from = all[index]!;
    return step(
      'C',
      { x: from.x + from.ox, y: from.y + from.oy },
      { x: end.x - end.ox, y: end.y - end.oy },
      end,
    );
  });
  return [step('M', first), ...pieces, ...(isClosed ? ['Z'] : [])].join(' ');
}
