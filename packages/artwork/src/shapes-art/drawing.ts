import {
  circ,
  p,
  petals,
  poly,
  r1,
  rng,
  roughPoly,
  sp,
  stipple,
  times,
  turn,
  type Point,
} from '../drawing-kit/index.ts';
import { INK } from '../palette.ts';

type Inside = (x: number, y: number) => boolean;

/** A ribbon in a box 200 wide, its dark ends folded behind it. */
export function ribbon(fill: string, dark: string): string {
  const end = (side: (x: number) => number): string => {
    const at = (...points: Point[]): string => poly(points.map(([x, y]) => [side(x), y]));
    return (
      p(at([4, 30], [40, 30], [40, 70], [4, 70], [18, 50]), dark) +
      p(at([28, 62], [40, 70], [40, 62]), INK, 'opacity=".35"')
    );
  };
  return [end((x) => x), end((x) => 200 - x), p('M28 14 L172 14 L172 62 L28 62 Z', fill)].join('');
}

/** A shape as an old stamp prints it: a rough edge and specks where the ink is missing. */
export function grunge(
  seed: number,
  outline: readonly Point[],
  fill: string,
  inside: Inside,
  jitter = 2.4,
): string {
  const random = rng(seed + 7);
  const specks = times(46, () => {
    const x = 8 + random() * 84;
    const y = 8 + random() * 84;
    return inside(x, y) ? circ(x, y, 0.5 + random() * 1.6) : '';
  });
  return p(`${roughPoly(outline, seed, 3.2, jitter)} ${specks.join('')}`, fill, 'fill-rule="evenodd"');
}

/** Rows of dots that take their colours in turn. */
export const dotGrid = (
  cols: number,
  rows: number,
  gap: number,
  r: number,
  fills: readonly string[],
  ox = 0,
  oy = 0,
  offsetRows = false,
): string =>
  times(rows, (y) =>
    times(cols, (x) => {
      const shift = offsetRows && y % 2 ? gap / 2 : 0;
      return p(circ(ox + x * gap + shift, oy + y * gap, r), fills[(x + y) % fills.length]!);
    }).join(''),
  ).join('');

/** A flower from above, with a vein in each petal and seeds in its middle. */
export function texturedFlower(
  cx: number,
  cy: number,
  count: number,
  length: number,
  fill: string,
  vein: string,
  centre: string,
): string {
  const line = `M${r1(cx)} ${r1(cy - 4)} V${r1(cy - length * 0.85)}`;
  return [
    petals(count, cx, cy, length, length * 0.55, fill),
    ...times(count, (i) => sp(line, vein, Math.min(1.2, r1(length / 22)), turn((360 / count) * i, cx, cy))),
    p(circ(cx, cy, length * 0.28), centre),
    stipple(
      count * 7 + length,
      9,
      (x, y) => Math.hypot(x - cx, y - cy) < length * 0.22,
      [0.6, 1.2],
      '#5c3d2e',
    ),
  ].join('');
}

/** A leaf with its veins, from its stalk along an angle in degrees. */
export function leaf(
  x: number,
  y: number,
  angle: number,
  length: number,
  fill: string,
  vein: string,
): string {
  const at = (across: number, down: number): string => `${r1(across * length)} ${r1(down * length)}`;
  const outline = `M0 0 C${at(0.3, -0.32)} ${at(0.75, -0.3)} ${at(1, 0)} C${at(0.75, 0.3)} ${at(0.3, 0.32)} 0 0 Z`;
  const side = (t: number): string =>
    [-0.14, 0.14].map((down) => ` M${at(t, 0)} L${at(t + 0.14, down)}`).join('');
  const veins = `M2 0 H${r1(0.9 * length)}${[0.25, 0.5, 0.75].map(side).join('')}`;
  const place = `translate(${r1(x)} ${r1(y)}) rotate(${r1(angle)})`;
  return `<g transform="${place}">${p(outline, fill)}${sp(veins, vein, 1)}</g>`;
}

/** Grain as coarse printing leaves it, dense where `density` is near 1. */
export function grain(
  seed: number,
  density: (x: number, y: number) => number,
  fill: string,
  count = 190,
  [width, height]: readonly [number, number] = [100, 100],
): string {
  const random = rng(seed);
  const grains: string[] = [];
  for (let tries = count * 40; tries > 0 && grains.length < count; tries--) {
    const x = random() * width;
    const y = random() * height;
    if (random() >= density(x, y)) continue;
    const g = r1(1.1 + random() * 1.1);
    grains.push(`M${r1(x)} ${r1(y)}h${g}v${g}h-${g}Z`);
  }
  return p(grains.join(''), fill);
}
