import { midway, type Place } from './points.ts';

type Command = 'M' | 'L' | 'Q' | 'C';

/** The share of a quarter circle's radius at which its handles lie. */
const QUARTER = 0.5522847498;
/** Round ends make a dot of a line as short as this. */
const DOT = 0.01;

const written = (value: number): string => String(Number(value.toFixed(2)) || 0);

/** One command of path data with its points. */
export const step = (command: Command, ...places: readonly Place[]): string =>
  [command, ...places.flatMap(({ x, y }) => [written(x), written(y)])].join(' ');

export const line = (a: Place, b: Place): string => `${step('M', a)} ${step('L', b)}`;

export const polygon = (points: readonly Place[]): string =>
  [...points.map((point, index) => step(index ? 'L' : 'M', point)), 'Z'].join(' ');

/** A whole ellipse, turned by an angle in radians. */
export function ellipse(x: number, y: number, rx: number, ry: number, angle = 0): string {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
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

/** A smooth line through the points; a single one is a dot. */
export function smoothData(points: readonly Place[]): string {
  const [first, second] = points;
  if (!first) return '';
  if (!second) return line(first, { x: first.x + DOT, y: first.y });
  if (points.length === 2) return line(first, second);
  const curves = points
    .slice(1, -1)
    .map((point, index) => step('Q', point, midway(point, points[index + 2]!)));
  return [step('M', first), ...curves, step('L', points.at(-1)!)].join(' ');
}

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
