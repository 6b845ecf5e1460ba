import { hatch, p, points, poly, pt, times, type Point } from '../drawing-kit/index.ts';
import { dots, engrave, INK, ink, PAPER } from './engrave.ts';
import { egg, ell, spanAt, type Outline } from './outlines.ts';

const EGG = egg(50, 54, 30, 40);

export const plainEgg = engrave(EGG);

/** Two bands with a zigzag between them, and a row of dots above and below. */
export function decoratedEgg(): string {
  const band = (y: number): string => {
    const [left, right] = spanAt(EGG, y);
    return ink(`M${pt([left + 1, y])} L${pt([right - 1, y])}`, 1.3);
  };
  const row = (y: number, count: number): [number, number, number][] => {
    const [left, right] = spanAt(EGG, y);
    return times(count, (i) => [left + ((right - left) * (i + 1)) / (count + 1), y, 1.3]);
  };
  const upper = spanAt(EGG, 44);
  const lower = spanAt(EGG, 62);
  const from = Math.max(upper[0], lower[0]) + 1.5;
  const to = Math.min(upper[1], lower[1]) - 1.5;
  const zigzag = times(9, (i) => pt([from + ((to - from) / 8) * i, i % 2 ? 58 : 48]));
  return [
    engrave(EGG, { from: 0.25, deep: 0.7 }),
    band(44),
    band(62),
    ink(`M${zigzag.join(' L')}`, 1.1),
    dots(...row(30, 5), ...row(74, 7)),
  ].join('');
}

/** A shell with a broken edge. */
function shell(): Outline {
  const rim = Math.asin(-4 / 36);
  const bowl = times(41, (i): Point => {
    const t = rim + ((Math.PI - 2 * rim) * i) / 40;
    return [50 + 30 * Math.cos(t) * (1 + 0.12 * Math.sin(t)), 58 + 36 * Math.sin(t)];
  });
  const left = bowl.at(-1)![0];
  const right = bowl[0]![0];
  const broken = times(9, (i): Point => [left + ((right - left) * (i + 0.5)) / 9, i % 2 ? 56 : 47]);
  return [...bowl, ...broken];
}

export const chick = (): string =>
  [
    ink('M50 20 C46 14 49 9 44 8 M51 20 C53 13 57 13 57 8', 1.2),
    engrave(ell(50, 37, 19, 18), { from: 0.3, deep: 1 }),
    p('M46 42 L54 42 L50 49 Z', INK),
    dots([42, 35, 2.2], [58, 35, 2.2]),
    engrave(shell()),
  ].join('');

/** A woven bowl full of eggs. */
export function basket(): string {
  const bowl = times(33, (i): Point => {
    const t = (Math.PI * i) / 32;
    return [50 + 37 * Math.cos(t), 56 + 34 * Math.sin(t)];
  });
  const low = (x: number, y: number): boolean => (x - 50) / 37 + (y - 56) / 34 > 0.6;
  const rim: Outline = points('11 51, 89 51, 89 60, 11 60');
  return [
    ink('M15 54 C16 -6 84 -6 85 54', 2),
    ink('M20 54 C22 4 78 4 80 54', 1.1),
    engrave(egg(33, 42, 13, 17), { from: 0.15 }),
    engrave(egg(67, 42, 13, 17), { from: 0.15 }),
    engrave(egg(50, 43, 14, 19), { from: 0.2, deep: 1 }),
    p(poly(bowl), PAPER),
    ink(hatch(bowl, 45, 4.2) + hatch(bowl, -45, 4.2), 0.7),
    ink(hatch(bowl, 0, 1.9, low), 0.6),
    ink(poly(bowl), 1.6),
    engrave(rim, { angle: 90, gap: 2, from: 0.2, deep: 1 }),
  ].join('');
}
