import { a } from '../entries.ts';
import {
  circ,
  ellipse,
  leafAt,
  p,
  points,
  poly,
  radians,
  sp,
  times,
  turn,
  turned,
  type Point,
} from '../drawing-kit/index.ts';
import { HOLIDAY as C, INK } from '../palette.ts';

const FEATHERS = [C.red, C.orange, C.yellow, C.pumpkin, C.yellow, C.orange, C.red];

/** The right half of a maple leaf from its tip to its stalk. */
const MAPLE: readonly Point[] = points(
  '50 4, 58 19, 67 15, 63 38, 75 26, 78 34, 93 31, 87 45, 94 50, 71 67, 74 77, 52 73, 53 96',
);
const mapleLeaf = poly([
  ...MAPLE,
  ...MAPLE.slice(1)
    .toReversed()
    .map(([x, y]): Point => [100 - x, y]),
]);

export const THANKSGIVING = [
  a('tg-turkey', 'Turkey', 'turkey thanksgiving', [
    ...FEATHERS.map((fill, i) => {
      const angle = -165 + 25 * i;
      const x = 50 + 28 * Math.cos(radians(angle));
      const y = 56 + 28 * Math.sin(radians(angle));
      return ellipse(x, y, 9, 20, fill, turn(angle + 90, x, y));
    }),
    sp('M42 84 V95 M58 84 V95 M37 95 H46 M54 95 H63', C.orange, 3),
    p(circ(50, 64, 23), C.brown) + p(circ(50, 41, 13), C.brown),
    ellipse(50, 68, 13, 14, '#b98059'),
    p(circ(45, 38, 2.2) + circ(55, 38, 2.2), INK),
    p('M45 43 H55 L50 50 Z', C.yellow) + p('M52 46 C58 46 57 56 54 57 C51 57 51 50 52 46 Z', C.red),
  ]),
  a('tg-pie', 'Pumpkin pie', 'pie slice pumpkin thanksgiving', [
    p('M6 58 L92 50 V68 L6 76 Z', '#d98444'),
    p('M6 70 L92 61 V71 L6 79 Z', '#d4a373'),
    p('M6 58 L70 22 C84 26 93 38 92 50 Z', C.pumpkin),
    sp('M71 22 C84 26 92 38 92 51 V64', '#e9c46a', 9),
    p(circ(50, 44, 9) + circ(60, 40, 8) + circ(55, 34, 7), C.white, 'stroke="#eadfd2" stroke-width="1"'),
    p(circ(50, 44, 8.4) + circ(60, 40, 7.4) + circ(55, 34, 6.4), C.white),
  ]),
  a('tg-leaf', 'Maple leaf', 'maple leaf autumn fall', [
    p(mapleLeaf, C.orange),
    sp('M50 78 V20 M50 70 L84 42 M50 70 L16 42', '#d45d00', 1.8),
  ]),
  a('tg-acorn', 'Acorn', 'acorn autumn fall oak', [
    sp('M50 20 C50 12 54 8 59 6', C.darkBrown, 4),
    p('M22 44 H78 C80 68 66 82 50 96 C34 82 20 68 22 44 Z', C.pumpkin),
    p('M30 50 C30 66 36 76 44 84 C34 78 26 66 26 50 Z', '#ffd0a0'),
    p('M14 44 C14 26 32 17 50 17 C68 17 86 26 86 44 C86 52 14 52 14 44 Z', C.darkBrown),
    sp('M24 32 C40 42 60 42 76 32 M18 42 C38 50 62 50 82 42 M38 22 C46 28 54 28 62 22', '#4a2c0e', 1.6),
  ]),
  a('tg-corn', 'Corn', 'corn cob harvest', [
    turned(25, [
      p('M50 4 C63 4 67 22 67 46 C67 70 60 86 50 86 C40 86 33 70 33 46 C33 22 37 4 50 4 Z', C.yellow),
      ...times(7, (r) => times(3, (c) => p(circ(42 + 8 * c, 16 + 9 * r, 3.4), C.gold)).join('')),
      p('M50 96 C32 92 22 70 26 40 C40 52 50 70 50 96 Z', C.lightGreen),
      p('M50 96 C68 92 78 70 74 40 C60 52 50 70 50 96 Z', '#40916c'),
    ]),
  ]),
  a('tg-pumpkin', 'Pumpkin', 'pumpkin autumn harvest', [
    p('M46 32 C46 22 43 16 37 12 L47 8 C54 13 56 22 55 32 Z', C.green),
    leafAt(52, 24, -14, 32, C.lightGreen),
    ellipse(28, 60, 24, 30, '#e76f51') + ellipse(72, 60, 24, 30, '#e76f51'),
    ellipse(50, 60, 25, 32, C.pumpkin),
  ]),
  a('tg-wheat', 'Wheat', 'wheat harvest grain', [
    sp('M50 97 V20', C.gold, 2.4),
    ...times(6, (i) =>
      [-1, 1]
        .map((s) =>
          ellipse(
            50 + 7 * s,
            24 + 9 * i,
            4,
            8,
            s < 0 ? C.gold : '#d9a02f',
            turn(30 * s, 50 + 7 * s, 24 + 9 * i),
          ),
        )
        .join(''),
    ),
    ellipse(50, 12, 4, 8, C.gold),
  ]),
  a('tg-cornucopia', 'Cornucopia', 'horn of plenty harvest', [
    p(
      'M64 24 C82 24 92 44 90 62 C88 78 76 86 64 84 C40 80 20 78 9 60 C1 44 8 28 22 30 C15 38 20 48 31 47 C44 45 50 26 64 24 Z',
      '#c68642',
    ),
    sp('M46 36 C40 52 42 70 48 81 M33 47 C26 56 26 66 30 76', '#9c6644', 2.4),
    ellipse(72, 54, 17, 30, '#7a4a22', turn(-8, 72, 54)),
    leafAt(76, 40, -40, 24, C.lightGreen) + leafAt(72, 72, 60, 22, C.lightGreen),
    p(circ(71, 37, 10), C.orange) +
      p(circ(86, 44, 8.6), C.yellow) +
      p(circ(70, 69, 9.6), '#6a4c93') +
      p(circ(82, 58, 12), C.red),
    sp('M82 47 C82 44 84 42 86 41', C.darkBrown, 2),
  ]),
];
