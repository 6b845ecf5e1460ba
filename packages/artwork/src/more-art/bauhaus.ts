import { a } from '../entries.ts';
import { circ, ngon, p, points, poly, rrect, sp, times, turned } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const { cream: CREAM, navy: NAVY, red: RED, yellow: YELLOW, teal: TEAL, orange: ORANGE } = C;

const sheet = (fill: string): string => p('M0 0 H100 V100 H0 Z', fill);

/** A half disc on its flat side, turned by degrees about the middle of that side. */
const half = (cx: number, cy: number, r: number, degrees: number, fill: string): string =>
  turned(degrees, p(`M${cx - r} ${cy} A${r} ${r} 0 0 1 ${cx + r} ${cy} Z`, fill), cx, cy);

const bauhaus = (n: number, name: string, tags: string, parts: readonly string[]): ReturnType<typeof a> =>
  a(`bh-${n}`, name, `bauhaus geometric modern mid century ${tags}`, parts);

export const BAUHAUS = [
  bauhaus(1, 'Sun over the stairs', 'sun stairs poster', [
    sheet(CREAM),
    p(circ(64, 34, 25), RED),
    half(64, 34, 25, 90, ORANGE),
    p('M0 100 V52 H20 V64 H40 V76 H60 V88 H80 V100 Z', NAVY),
    ...times(4, (i) => p(`M${20 * i} ${52 + 12 * i} h20 v4 h-20 Z`, YELLOW)),
    sp('M12 10 V42 M20 10 V42 M28 10 V42', INK, 2.4, 'stroke-linecap="butt"'),
  ]),
  bauhaus(2, 'Face in profile', 'face portrait head', [
    sheet(YELLOW),
    p('M50 0 H100 V100 H50 Z', NAVY),
    p('M50 14 A34 34 0 0 0 50 82 V100 H30 V80 A34 34 0 0 1 50 14 Z', RED),
    p('M50 14 A34 34 0 0 0 50 82 Z', CREAM),
    p('M50 14 A34 34 0 0 1 84 48 H50 Z', RED),
    p('M50 36 L66 60 H50 Z', CREAM),
    p('M50 66 h12 v5 h-12 Z M50 74 h9 v5 h-9 Z', ORANGE),
    p(circ(36, 44, 7), INK) + p(circ(36, 44, 2.6), YELLOW),
    p('M50 82 H70 V100 H50 Z', TEAL),
  ]),
  bauhaus(3, 'Balance', 'circle line balance kinetic', [
    sheet(CREAM),
    turned(-24, [
      p('M2 56 H98 V61 H2 Z', INK),
      p(circ(28, 39, 17), RED) + p(circ(28, 39, 8), CREAM),
      p('M58 56 V36 H78 V56 Z', YELLOW) + p('M78 56 V46 H88 V56 Z', TEAL),
    ]),
    p(poly(points('52 60, 74 100, 30 100')), NAVY),
    p(circ(84, 84, 6), ORANGE),
  ]),
  bauhaus(4, 'Arches', 'arch rainbow quarter circles', [
    sheet(TEAL),
    ...[RED, CREAM, NAVY, YELLOW].map((fill, i) => {
      const r = 92 - 21 * i;
      return p(`M0 ${100 - r} A${r} ${r} 0 0 1 ${r} 100 H0 Z`, fill);
    }),
    p(circ(80, 20, 11), ORANGE),
  ]),
  bauhaus(5, 'Woven half discs', 'half circles pattern tile', [
    sheet(NAVY),
    ...times(4, (row) =>
      times(4, (column) => {
        const fill = [CREAM, RED, YELLOW, TEAL][(column + 2 * row + (row >> 1)) % 4]!;
        const x = 12.5 + 25 * column;
        const y = 12.5 + 25 * row;
        return turned((row + column) % 2 ? 90 : 0, half(x, y + 6, 12, 0, fill), x, y);
      }).join(''),
    ),
  ]),
  bauhaus(6, 'Record and bars', 'rings music concentric', [
    sheet(RED),
    ...[INK, CREAM, INK, YELLOW, INK].map((fill, i) => p(circ(40, 42, 34 - 7 * i), fill)),
    p('M40 42 H74 A34 34 0 0 1 40 76 Z', ORANGE),
    ...times(5, (i) => p(rrect(80, 8 + 9 * i, 14 - 2 * i, 4, 0), CREAM)),
    p('M0 84 H100 V100 H0 Z', CREAM) + p('M0 84 H58 V92 H0 Z', NAVY),
  ]),
  bauhaus(7, 'Sailing boats', 'boat triangle sea', [
    sheet(CREAM),
    p(circ(26, 26, 15), ORANGE),
    p('M56 10 V70 H20 Z', NAVY) + p('M60 22 L90 70 H60 Z', RED),
    half(54, 74, 24, 180, INK),
    p('M0 86 H100 V100 H0 Z', TEAL),
    ...times(5, (i) => half(10 + 20 * i, 86, 10, 180, i % 2 ? YELLOW : CREAM)),
  ]),
  bauhaus(8, 'Flower of quarters', 'flower petals leaf', [
    sheet(INK),
    p('M47.5 46 H52.5 V100 H47.5 Z', TEAL),
    p('M52.5 98 A30 30 0 0 1 82.5 68 A30 30 0 0 1 52.5 98 Z', TEAL),
    p('M47.5 90 A26 26 0 0 0 21.5 64 A26 26 0 0 0 47.5 90 Z', YELLOW),
    ...[RED, ORANGE, CREAM, RED, ORANGE, CREAM].map((fill, i) =>
      turned(60 * i, half(50, 20, 11.5, 0, fill), 50, 40),
    ),
    turned(30, p(ngon(6, 50, 40, 23.1), NAVY), 50, 40),
    p(circ(50, 40, 11), YELLOW),
  ]),
];
