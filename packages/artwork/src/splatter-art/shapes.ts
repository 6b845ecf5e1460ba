import {
  around,
  circ,
  r1,
  radians,
  smoothClosed,
  TAU,
  times,
  type Point,
  type Random,
} from '../drawing-kit/index.ts';

// All outlines run to the left, so that what overlaps in one path joins. The order of the draws is the picture.

export type Range = readonly [low: number, high: number];
type Keep = (x: number, y: number) => boolean;

/** Keeps what lies that far inside the box. */
export const within =
  (margin: number): Keep =>
  (x, y) =>
    x > margin && x < 100 - margin && y > margin && y < 100 - margin;

/** An ellipse turned by degrees. */
export function oval(cx: number, cy: number, rx: number, ry: number, degrees: number): string {
  const dx = rx * Math.cos(radians(degrees));
  const dy = rx * Math.sin(radians(degrees));
  const arc = `A${r1(rx)} ${r1(ry)} ${r1(degrees)} 1 0`;
  const start = `${r1(cx - dx)} ${r1(cy - dy)}`;
  const end = `${r1(cx + dx)} ${r1(cy + dy)}`;
  return `M${start} ${arc} ${end} ${arc} ${start} Z`;
}

/** A spike that points away from a centre, with a drop at its tip when the bead is large enough. */
export function finger(
  cx: number,
  cy: number,
  angle: number,
  from: number,
  length: number,
  width: number,
  bead: number,
): string {
  const ux = Math.cos(angle);
  const uy = Math.sin(angle);
  const at = (along: number, aside: number): string =>
    `${r1(cx + along * ux - aside * uy)} ${r1(cy + along * uy + aside * ux)}`;
  const neck = Math.max(0.25, 0.45 * bead);
  const bend = from + 0.45 * length;
  const end = from + length;
  const spike = `M${at(from, width)} Q${at(bend, 0.25 * width)} ${at(end, neck)} L${at(end, -neck)} Q${at(bend, -0.25 * width)} ${at(from, -width)} Z`;
  return bead > 0.3 ? spike + circ(cx + end * ux, cy + end * uy, bead) : spike;
}

/** An uneven blot. */
export function body(
  random: Random,
  cx: number,
  cy: number,
  r: number,
  rough = 0.16,
  count = 72,
  [wide, high]: Point = [1, 1],
): string {
  const phases = times(4, () => random() * TAU);
  const swell = (a: number): number =>
    0.5 * Math.sin(3 * a + phases[0]!) +
    0.3 * Math.sin(5 * a + phases[1]!) +
    0.25 * Math.sin(9 * a + phases[2]!) +
    0.15 * Math.sin(17 * a + phases[3]!);
  const rim = around(
    count,
    cx,
    cy,
    (a) => r * (1 - rough + rough * swell(a) + (random() - 0.5) * rough * 0.5),
  );
  const stretched = rim.map(([x, y]): Point => [cx + (x - cx) * wide, cy + (y - cy) * high]);
  return smoothClosed(stretched.toReversed(), 0.55);
}

/** What flies away from a blot. */
export interface Flight {
  count: number;
  /** How far, in radii of the blot. */
  reach: Range;
  size: number;
  /** The directions of the spikes: more than half of the droplets follow one. */
  ways?: readonly number[];
  keep?: Keep;
}

export const flung = (random: Random, cx: number, cy: number, r: number, flight: Flight): string =>
  times(flight.count, () => droplet(random, cx, cy, r, flight)).join('');

function droplet(
  random: Random,
  cx: number,
  cy: number,
  r: number,
  { reach, size, ways = [], keep }: Flight,
): string {
  const follows = ways.length > 0 && random() < 0.55;
  const angle = follows
    ? ways[Math.floor(random() * ways.length)]! + (random() - 0.5) * 0.35
    : random() * TAU;
  const far = reach[0] + random() ** 1.6 * (reach[1] - reach[0]);
  const x = cx + r * far * Math.cos(angle);
  const y = cy + r * far * Math.sin(angle);
  if (keep && !keep(x, y)) return '';
  const s = (size * (0.25 + random() * 0.9)) / Math.sqrt(far);
  if (s < 0.25) return '';
  if (random() >= 0.45) return circ(x, y, s);
  return oval(x, y, s * (1.3 + random() * 1.2), 0.8 * s, (angle * 360) / TAU);
}

/** A fine spray that is densest in its middle. */
export const mist = (
  random: Random,
  cx: number,
  cy: number,
  sx: number,
  sy: number,
  count: number,
  [least, most]: Range,
): string =>
  times(count, () => {
    const gx = spread(random);
    const gy = spread(random);
    const x = cx + gx * sx;
    const y = cy + gy * sy;
    if (x < 1 || y < 1 || x > 99 || y > 99) return '';
    const near = 1 - Math.min(1, Math.hypot(gx, gy));
    return circ(x, y, least + (most - least) * random() ** 2 * (0.4 + near));
  }).join('');

/** Between -1 and 1, mostly near 0. */
const spread = (random: Random): number => (random() + random() + random() - 1.5) / 1.5;

/** A drip that hangs from a point. */
export function drip(x: number, y: number, length: number, width: number, lean = 0): string {
  const fx = x + lean;
  const fy = y + length;
  const f = width * (0.75 + 0.15 * Math.sin(length));
  const at = (px: number, py: number): string => `${r1(px)} ${r1(py)}`;
  const half = y + 0.5 * length;
  const down = `C${at(x - 0.35 * width, half)} ${at(fx - 0.3 * width, fy - 2 * f)} ${at(fx - 0.6 * f, fy - 0.6 * f)}`;
  const up = `C${at(fx + 0.3 * width, fy - 2 * f)} ${at(x + 0.35 * width, half)} ${at(x + width / 2, y)}`;
  return `M${at(x - width / 2, y)} ${down} L${at(fx + 0.6 * f, fy - 0.6 * f)} ${up} Z${circ(fx, fy - 0.25 * f, f)}`;
}
