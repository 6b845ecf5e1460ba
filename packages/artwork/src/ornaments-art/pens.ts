import {
  bezier,
  circ,
  ellipse,
  mirrorX,
  p,
  points,
  radians,
  smoothOpen,
  sp,
  spiral,
  taper,
  times,
  turn,
  type Point,
} from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

/** A stroke as a broad nib held at 45 degrees draws it. */
export function pen(points: readonly Point[], width: number, fill: string = INK): string {
  const last = points.length - 1;
  const thick = (i: number): number => {
    const before = points[Math.max(0, i - 1)]!;
    const after = points[Math.min(last, i + 1)]!;
    const way = Math.atan2(after[1] - before[1], after[0] - before[0]);
    return 0.14 + 0.86 * Math.abs(Math.sin(way - Math.PI / 4));
  };
  const ends = (t: number): number => Math.min(1, 12 * t, 12 * (1 - t));
  return p(
    taper(points, width, (t) => thick(Math.round(t * last)) * (0.3 + 0.7 * ends(t))),
    fill,
  );
}

/** A slim leaf that touches a point and lies along an angle in degrees. */
export function slimLeaf(
  x: number,
  y: number,
  degrees: number,
  length: number,
  width: number,
  fill: string,
): string {
  const cx = x + (Math.cos(radians(degrees)) * length) / 2;
  const cy = y + (Math.sin(radians(degrees)) * length) / 2;
  return ellipse(cx, cy, length / 2, width / 2, fill, turn(degrees, cx, cy));
}

/** A line that winds from a point into a spiral. */
export const curl = (
  from: Point,
  cx: number,
  cy: number,
  radius: number,
  turns: number,
  start: number,
): string => smoothOpen([from, ...spiral(cx, cy, radius, 0.15 * radius, turns, start, 16)]);

/** A lit bulb, with its glow or without. */
export const bulb = (x: number, y: number, radius: number, glow = true): string =>
  (glow ? p(circ(x, y, 1.9 * radius), C.warm, 'opacity=".7"') : '') + p(circ(x, y, radius), C.yellow);

/** A pair of laurel branches in one colour. */
export function laurel(fill: string): string {
  const curve = points('46 92, 18 82, 8 54, 18 18');
  const pairs = times(8, (i) => {
    const t = 0.06 + 0.12 * i;
    const [x, y] = bezier(curve, t);
    const way = -90 - 60 * (1 - t);
    return slimLeaf(x, y, way - 40, 16, 7, fill) + slimLeaf(x, y, way + 38, 15, 6.4, fill);
  });
  const stem = sp('M46 92 C18 82 8 54 18 18', fill, 2.4);
  return mirrorX([stem, ...pairs, slimLeaf(18, 18, -80, 14, 6, fill)].join(''));
}

/** The thin ink line of the sigils. */
export const thin = (d: string, width = 1.6): string => sp(d, INK, width);

/** A band round a middle that leaves a hole. */
export const ring = (cx: number, cy: number, outer: number, inner: number, fill: string): string =>
  p(circ(cx, cy, outer) + circ(cx, cy, inner), fill, 'fill-rule="evenodd"');

/** Three feathers on each side of the middle, the longest on top. */
export const wings = (long: string, middle: string, short: string): string =>
  mirrorX(
    p('M47 58 C36 53 25 52 16 54 C22 62 34 67 47 68 Z', short) +
      p('M47 49 C34 40 20 36 8 38 C14 48 29 57 46 61 Z', middle) +
      p('M48 44 C34 27 18 19 1 19 C7 33 24 46 46 53 Z', long),
  );
