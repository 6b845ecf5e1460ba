import { a } from '../entries.ts';
import { around, p, poly, r1, rng, roughPoly, times, type Point } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { brush } from './strokes.ts';

const HOLES = 'fill-rule="evenodd"';

/** Worn spots as one path; they lie where `keep` wants them. */
function wear(seed: number, count: number, size: number, keep: (x: number, y: number) => boolean): string {
  const random = rng(seed);
  return times(count, () => {
    const x = 100 * random();
    const y = 100 * random();
    const r = 0.4 + size * random() ** 3;
    return keep(x, y) ? poly(around(7, x, y, () => r * (0.6 + 0.8 * random()))) : '';
  }).join('');
}

/** Scratches that run about the same way. */
function scratches(seed: number, count: number, degrees: number): string {
  const random = rng(seed);
  return times(count, () => {
    const angle = ((degrees + 14 * (random() - 0.5)) * Math.PI) / 180;
    const x = 10 + 60 * random();
    const y = 8 + 84 * random();
    const length = 12 + 34 * random();
    const width = 0.3 + 0.9 * random();
    const dx = length * Math.cos(angle);
    const dy = length * Math.sin(angle);
    const end = [Math.min(97, x + dx), Math.min(97, Math.max(3, y + dy))];
    return `M${r1(x)} ${r1(y)} L${r1((x + end[0]!) / 2)} ${r1((y + end[1]!) / 2 + width)} L${r1(end[0]!)} ${r1(end[1]!)} L${r1((x + end[0]!) / 2)} ${r1((y + end[1]!) / 2 - width)} Z`;
  }).join('');
}

const disc =
  (r: number) =>
  (x: number, y: number): boolean =>
    Math.hypot(x - 50, y - 50) < r;
const ring = (r: number, seed: number): string =>
  roughPoly(
    around(60, 50, 50, () => r),
    seed,
    3,
    0.7,
  );
const box = (inset: number): Point[] => [
  [inset, inset],
  [100 - inset, inset],
  [100 - inset, 100 - inset],
  [inset, 100 - inset],
];

export const GRUNGE = [
  a('gg-stamp', 'Worn stamp', 'grunge stamp round ink worn', [
    p(
      `${ring(46, 3)} ${ring(41, 5)} ${ring(37, 7)} ${ring(35, 9)} ${wear(11, 90, 2.4, (x, y) => disc(45)(x, y) && !disc(42)(x, y))}`,
      '#9b2226',
      HOLES,
    ),
  ]),
  a('gg-frame', 'Worn frame', 'grunge frame border distressed', [
    p(`${roughPoly(box(4), 13, 3, 1.5)} ${roughPoly(box(15), 17, 3, 1.7)}`, INK, HOLES),
  ]),
  a('gg-scratches', 'Scratches', 'grunge scratches lines worn', [p(scratches(19, 46, -32), INK)]),
  a('gg-dust', 'Dust and specks', 'grunge dust specks noise', [
    p(
      wear(23, 420, 2.6, (x, y) => x > 4 && x < 96 && y > 4 && y < 96),
      INK,
    ),
  ]),
  a('gg-block', 'Worn block', 'grunge block print letterpress', [
    p(
      `${roughPoly(box(6), 29, 3, 0.9)} ${wear(31, 260, 3.4, (x, y) => x > 11 && x < 89 && y > 11 && y < 89)}`,
      C.navy,
      HOLES,
    ),
  ]),
  a('gg-stripes', 'Worn stripes', 'grunge stripes hazard distressed', [
    ...times(4, (i) => {
      const top = 8 + 22 * i;
      const stripe: Point[] = [
        [6, top],
        [94, top],
        [94, top + 13],
        [6, top + 13],
      ];
      return p(
        `${roughPoly(stripe, 37 + i, 3, 1.3)} ${wear(41 + i, 150, 2.4, (x, y) => x > 9 && x < 91 && y > top + 3 && y < top + 10)}`,
        C.red,
        HOLES,
      );
    }),
  ]),
  a('gg-mark', 'Rough cross-out', 'grunge cross x strike marker', [
    ...times(3, (i) =>
      brush(
        51 + i,
        times(24, (j): Point => [10 + 3.5 * j, 12 + 3.3 * j + 5 * (i - 1)]),
        5.4,
        INK,
      ),
    ),
    ...times(3, (i) =>
      brush(
        61 + i,
        times(24, (j): Point => [90 - 3.5 * j, 12 + 3.3 * j + 5 * (i - 1)]),
        5.4,
        INK,
      ),
    ),
  ]),
  a('gg-moon', 'Worn disc', 'grunge circle moon planet texture', [
    p(`${ring(45, 71)} ${wear(73, 300, 5, (x, y) => disc(38)(x, y) && x + y > 70)}`, '#5c677d', HOLES),
  ]),
];
