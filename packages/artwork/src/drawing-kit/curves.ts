import { pt, TAU, times, type Point } from '@vantelle/design-format/shapes/numbers';

/** From b to c, heading for where the neighbours a and e lie. */
function segment(a: Point, b: Point, c: Point, e: Point, tension: number): string {
  const leave: Point = [b[0] + ((c[0] - a[0]) / 6) * tension, b[1] + ((c[1] - a[1]) / 6) * tension];
  const arrive: Point = [c[0] - ((e[0] - b[0]) / 6) * tension, c[1] - ((e[1] - b[1]) / 6) * tension];
  return ` C${pt(leave)} ${pt(arrive)} ${pt(c)}`;
}

/** A closed curve through all points; a lower tension keeps closer to their polygon. */
export function smoothClosed(points: readonly Point[], tension = 1): string {
  const at = (index: number): Point => points[(index + points.length) % points.length]!;
  const bends = points.map((b, i) => segment(at(i - 1), b, at(i + 1), at(i + 2), tension));
  return `M${pt(at(0))}${bends.join('')} Z`;
}

/** An open curve through all points. */
export function smoothOpen(points: readonly Point[], tension = 1): string {
  const last = points.length - 1;
  const at = (index: number): Point => points[Math.min(last, Math.max(0, index))]!;
  const bends = times(last, (i) => segment(at(i - 1), at(i), at(i + 1), at(i + 2), tension));
  return `M${pt(at(0))}${bends.join('')}`;
}

/** The point at a share of the way along the curve that paths draw with these corners. */
export const bezier = (corners: readonly Point[], t: number): Point =>
  corners.length === 1
    ? corners[0]!
    : bezier(
        corners.slice(1).map(([x, y], i) => {
          const [fromX, fromY] = corners[i]!;
          return [fromX + (x - fromX) * t, fromY + (y - fromY) * t];
        }),
        t,
      );

/** Points that wind from one radius to another; negative turns wind to the left. */
export const spiral = (
  cx: number,
  cy: number,
  from: number,
  to: number,
  turns: number,
  start: number,
  count: number,
): Point[] =>
  times(count, (i) => {
    const t = i / (count - 1);
    const angle = start + t * turns * TAU;
    const radius = from + (to - from) * t;
    return [cx + radius * Math.cos(angle), cy + radius * Math.sin(angle)];
  });

/** So many points of a curve that is asked from 0 to 1, both ends included. */
export const along = (curve: (t: number) => Point, count = 60): Point[] =>
  times(count, (i) => curve(i / (count - 1)));

/** The outline of a stroke that swells and thins; `profile` gives its share of the width from start (0) to end (1). */
export function taper(
  points: readonly Point[],
  width: number,
  profile: (t: number) => number = (t) => Math.sin(Math.PI * t),
): string {
  const last = points.length - 1;
  const side = (sign: 1 | -1): Point[] =>
    points.map(([x, y], i) => {
      const before = points[Math.max(0, i - 1)]!;
      const after = points[Math.min(last, i + 1)]!;
      const dx = after[0] - before[0];
      const dy = after[1] - before[1];
      const half = (sign * (width / 2) * profile(i / last)) / (Math.hypot(dx, dy) || 1);
      return [x - dy * half, y + dx * half];
    });
  return smoothClosed([...side(1), ...side(-1).toReversed()], 0.6);
}
