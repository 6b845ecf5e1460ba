import { bezier, ellipse, points, pt, sp, times, turn, type Point } from '../drawing-kit/index.ts';

/** The left stem's curve: where it begins, how it bends, and its tip. */
const STEM = points('46 92, 2 72, 24 14');

/** Two branches of laurel that leave room between them. */
export const laurel = (): string => branch(STEM) + branch(STEM.map(([x, y]): Point => [100 - x, y]));

function branch(stem: readonly Point[]): string {
  const [from, bend, tip] = stem.map(pt);
  const leaves = times(7, (k) => leafPair(stem, 0.12 + 0.13 * k));
  return sp(`M${from} Q ${bend} ${tip}`, '#588157', 3) + leaves.join('');
}

/** A leaf on each side of the stem, a share of the way along it. */
function leafPair(stem: readonly Point[], t: number): string {
  const [x, y] = bezier(stem, t);
  const behind = bezier(stem.slice(0, 2), t);
  const ahead = bezier(stem.slice(1), t);
  const heading = Math.atan2(ahead[1] - behind[1], ahead[0] - behind[0]);
  return [-1, 1]
    .map((side) => {
      const angle = heading + (side * 52 * Math.PI) / 180;
      const cx = x + 7 * Math.cos(angle);
      const cy = y + 7 * Math.sin(angle);
      const fill = side < 0 ? '#a3b18a' : '#6a994e';
      return ellipse(cx, cy, 3.6, 7.5, fill, turn((angle * 180) / Math.PI + 90, cx, cy));
    })
    .join('');
}
