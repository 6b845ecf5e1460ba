import { smoothClosed } from './curves.ts';
import { pt, r1, TAU, times, type Point } from '@vantelle/design-format/shapes/numbers';
import { rng } from './random.ts';

const UP = -Math.PI / 2;

/** A closed polygon. */
export const poly = (points: readonly Point[]): string => `M${points.map(pt).join(' L')} Z`;

/** Points round a centre, the first above it, then clockwise. */
export const around = (
  count: number,
  cx: number,
  cy: number,
  radius: (angle: number, index: number) => number,
  start = UP,
): Point[] =>
  times(count, (i) => {
    const angle = start + (i * TAU) / count;
    const distance = radius(angle, i);
    return [cx + distance * Math.cos(angle), cy + distance * Math.sin(angle)];
  });

/** A regular polygon. */
export const ngon = (count: number, cx: number, cy: number, radius: number, start = UP): string =>
  poly(around(count, cx, cy, () => radius, start));

/** A star whose points reach `outer` and whose notches lie at `inner`. */
export const star = (
  count: number,
  cx: number,
  cy: number,
  outer: number,
  inner: number,
  start = UP,
): string => poly(around(2 * count, cx, cy, (_, i) => (i % 2 ? inner : outer), start));

/** A whole circle that can share its path with other outlines; it runs to the left, as splashes need it. */
export function circ(cx: number, cy: number, radius: number): string {
  const r = r1(radius);
  return `M${r1(cx - radius)} ${r1(cy)}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`;
}

/** A rectangle with round corners. */
export function rrect(x: number, y: number, width: number, height: number, radius: number): string {
  const q = Math.min(radius, width / 2, height / 2);
  const corner = (toX: number, toY: number): string => `A${r1(q)} ${r1(q)} 0 0 1 ${pt([toX, toY])}`;
  const right = x + width;
  const bottom = y + height;
  return [
    `M${pt([x + q, y])} H${r1(right - q)} ${corner(right, y + q)}`,
    `V${r1(bottom - q)} ${corner(right - q, bottom)}`,
    `H${r1(x + q)} ${corner(x, bottom - q)} V${r1(y + q)} ${corner(x + q, y)} Z`,
  ].join(' ');
}

/** A bar with round ends that joins with circles in one path: it runs to the left as they do. */
export function bar(x: number, y: number, width: number, height: number): string {
  const end = `a${r1(height / 2)} ${r1(height / 2)} 0 0 0 0`;
  const left = r1(x + height / 2);
  const right = r1(x + width - height / 2);
  return `M${right} ${r1(y)} H${left} ${end} ${r1(height)} H${right} ${end} ${r1(-height)} Z`;
}

/** A soft, uneven pebble of about that radius. */
export function blob(
  seed: number,
  cx: number,
  cy: number,
  radius: number,
  wobble: number,
  count: number,
): string {
  const random = rng(seed);
  return smoothClosed(around(count, cx, cy, () => radius + (2 * random() - 1) * wobble));
}

/** An outline of arcs from point to point; points that run clockwise give arcs that bulge outwards. */
export function scallops(points: readonly Point[], deep = false): string {
  const arcs = points.map((from, i) => {
    const to = points[(i + 1) % points.length]!;
    const r = r1(Math.hypot(to[0] - from[0], to[1] - from[1]) * (deep ? 0.55 : 0.6));
    return ` A${r} ${r} 0 ${deep ? 1 : 0} 1 ${pt(to)}`;
  });
  return `M${pt(points[0]!)}${arcs.join('')} Z`;
}
