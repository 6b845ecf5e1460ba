import { points, r1, times, type Point } from '../drawing-kit/index.ts';
import { dots, engrave, engravedLeaf, ink } from './engrave.ts';
import { ell, leaf, type Outline } from './outlines.ts';

export const lily = (): string =>
  [
    ink('M50 97 C49 82 51 70 50 58', 2),
    engravedLeaf([50, 90], [20, 62], 11),
    engravedLeaf([50, 84], [80, 58], 10),
    engrave(leaf(50, 60, 14, 18, 19)),
    engrave(leaf(50, 60, 86, 18, 19)),
    engrave(leaf(50, 62, 50, 5, 22), { from: 0.1 }),
    ink('M50 52 C46 40 42 34 38 30 M50 52 V27 M50 52 C54 40 58 34 62 30', 0.8),
    dots([38, 29, 1.9], [50, 26, 1.9], [62, 29, 1.9]),
  ].join('');

export const tulip = (): string =>
  [
    ink('M50 97 V50', 2),
    engravedLeaf([50, 94], [18, 46], 14),
    engravedLeaf([50, 94], [80, 52], 12),
    engrave(leaf(48, 54, 30, 6, 22)),
    engrave(leaf(52, 54, 70, 6, 22)),
    engrave(ell(50, 33, 14, 21), { from: 0.05 }),
  ].join('');

export const sprig = (): string =>
  [
    ink('M18 94 C38 76 66 46 82 8', 1.8),
    ...times(8, (i) => {
      const t = 0.12 + 0.105 * i;
      const base: Point = [18 + 64 * t + 6 * Math.sin(Math.PI * t), 94 - 86 * t];
      const way = Math.atan2(-86, 64) + (i % 2 ? 0.85 : -0.85);
      const length = 24 - 1.2 * i;
      return engravedLeaf(
        base,
        [base[0] + length * Math.cos(way), base[1] + length * Math.sin(way)],
        10 - 0.4 * i,
      );
    }),
  ].join('');

/** Two branches of laurel that rise from a bow of berries. */
export function wreath(): string {
  const branch = (side: 1 | -1): string => {
    const at = (angle: number): Point => [50 + side * 36 * Math.sin(angle), 50 + 37 * Math.cos(angle)];
    const stem = times(25, (i) => at(0.08 + 0.112 * i)).map(([x, y]) => `${r1(x)} ${r1(y)}`);
    const leaves = times(9, (i) => {
      const angle = 0.2 + 0.29 * i;
      const length = 17 - 0.5 * i;
      const base = at(angle);
      const way = Math.atan2(-Math.sin(angle), side * Math.cos(angle));
      return [-0.6, 0.6].map((aside) =>
        engravedLeaf(
          base,
          [base[0] + length * Math.cos(way + aside), base[1] + length * Math.sin(way + aside)],
          7.4,
          2.4,
          10,
        ),
      );
    });
    return ink(`M${stem.join(' L')}`, 1.4) + leaves.flat().join('');
  };
  return branch(1) + branch(-1) + dots([50, 87, 2.8], [44, 89, 2.2], [56, 89, 2.2]);
}

const CROSS: Outline = points(
  '44 14, 56 14, 56 30, 74 30, 74 42, 56 42, 56 92, 44 92, 44 42, 26 42, 26 30, 44 30',
);

/** A cross with rays between its arms. */
export function crossRays(): string {
  const rays = times(32, (i) => {
    const degrees = (i / 32) * 360;
    if (degrees % 90 < 14 || degrees % 90 > 76) return '';
    const angle = (degrees * Math.PI) / 180;
    const at = (r: number): string => `${r1(50 + r * Math.cos(angle))} ${r1(36 + r * Math.sin(angle))}`;
    return `M${at(22)} L${at(i % 2 ? 32 : 38)}`;
  });
  return ink(rays.join(''), 0.9) + engrave(CROSS, { gap: 2, angle: 0, from: 0.05 });
}
