import { ellipse, group, r1, sp, times, turn } from '../kit/index.ts';

/** The stem's curve from the bottom to the tip, and where it bends. */
const [FROM, BEND, TIP] = [
  [46, 92],
  [2, 72],
  [24, 14],
] as const;

/** Two branches of laurel that leave room between them. */
export const laurel = (): string => branch(false) + branch(true);

function branch(mirrored: boolean): string {
  const side = (x: number): number => (mirrored ? 100 - x : x);
  const stem = `M${side(FROM[0])} ${FROM[1]} Q ${side(BEND[0])} ${BEND[1]} ${side(TIP[0])} ${TIP[1]}`;
  const pairs = times(7, (k) => leafPair(0.12 + 0.13 * k, side, mirrored ? -1 : 1));
  return sp(stem, '#588157', 3) + pairs.join('');
}

function leafPair(t: number, side: (x: number) => number, way: 1 | -1): string {
  const u = 1 - t;
  const at = (axis: 0 | 1): number => u * u * FROM[axis] + 2 * u * t * BEND[axis] + t * t * TIP[axis];
  const slope = (axis: 0 | 1): number => 2 * u * (BEND[axis] - FROM[axis]) + 2 * t * (TIP[axis] - BEND[axis]);
  const heading = Math.atan2(slope(1), way * slope(0));
  return [-1, 1]
    .map((leaf) => {
      const angle = heading + (leaf * 52 * Math.PI) / 180;
      const [cx, cy] = [side(at(0)) + 7 * Math.cos(angle), at(1) + 7 * Math.sin(angle)];
      const tilt = turn((angle * 180) / Math.PI + 90, cx, cy);
      return ellipse(cx, cy, 3.6, 7.5, leaf < 0 ? '#a3b18a' : '#6a994e', tilt);
    })
    .join('');
}

/** Laurel drawn smaller about the middle. */
export const smallLaurel = (scale: number): string =>
  group(`translate(${r1(50 - 50 * scale)} ${r1(50 - 50 * scale)}) scale(${scale})`, laurel());
