import { a } from '../entries.ts';
import { blossom, circ, leafAt, ngon, p, points, poly, sp, times, turned } from '../drawing-kit/index.ts';
import { ANTIQUE_GOLD as GOLD, C, INK } from '../palette.ts';
import { across, flourish, offshoot, scroll, type Stroke } from './scrolls.ts';

/** Shoots of a line on its one side or the other, each with a drop at its end. */
const shoots = (
  line: Stroke['line'],
  all: readonly (readonly [share: number, aside: number, legs: string])[],
): Stroke[] =>
  all.map(([share, aside, legs]) => ({ line: offshoot(line, share, aside, legs), width: 3.4, drop: 1.7 }));

const edge = scroll([0, 0], -6, '66 0.3, 34 5, 24 17');
const heart = scroll([3, 3], 40, '34 -0.6, 18 -7, 12 -22');
/** Along the upper edge, with a curl at either end. */
const swash = [
  ...scroll([62, 0], 180, '18 0, 18 -6, 18 -19').toReversed(),
  ...scroll([62, 0], 0, '14 0, 20 6, 20 18').slice(1),
];

/** A leaf that stands on the upper edge, and its image on the left one. */
const leafPair = (x: number, y: number, way: number, length: number, fill: string): string =>
  leafAt(x, y, way, length, fill) + leafAt(y, x, 90 - way, length, fill);

export const CORNERS = [
  a(
    'co-curl',
    'Curl corner',
    'corner flourish curl',
    flourish(
      across([{ line: edge, width: 5, drop: 2.4 }, ...shoots(edge, [[0.22, 34, '18 1, 16 8, 12 22']])]),
    ),
  ),
  a('co-deco', 'Art deco corner', 'art deco corner geometric fan', [
    sp('M5 96 V5 H96 M11 84 V11 H84', GOLD, 2, 'stroke-linejoin="miter"'),
    ...times(7, (i) => turned(15 * i, p('M19 17 L62 15.4 L66 17 L62 18.6 Z', GOLD), 17, 17)),
    sp('M74 17 A57 57 0 0 1 17 74', GOLD, 2.4, 'stroke-linecap="butt"'),
    sp('M80 17 A63 63 0 0 1 17 80', GOLD, 1, 'stroke-linecap="butt"'),
    p('M17 17 H33 A16 16 0 0 1 17 33 Z', GOLD),
    p(ngon(4, 91, 11, 3.4) + ngon(4, 11, 91, 3.4), GOLD),
  ]),
  a('co-floral', 'Leafy corner', 'corner floral flowers leaves vine', [
    sp('M24 24 C46 8 70 16 95 7 M24 24 C8 46 16 70 7 95', C.green, 1.8),
    ...points('48 14, 62 13, 76 12').map(
      ([x, y], i) => leafPair(x, y, -34, 15 - 2 * i, C.green) + leafPair(x, y, 40, 16 - 2 * i, C.leaf),
    ),
    leafPair(30, 30, 18, 28, C.leaf) + leafPair(26, 20, -22, 24, C.green),
    leafAt(28, 28, 45, 30, C.green),
    blossom(24, 24, 18, C.coral, C.yellow),
    blossom(47, 13, 9, C.pink, C.gold) + blossom(13, 47, 9, C.pink, C.gold),
    p(circ(94, 7, 3) + circ(7, 94, 3) + circ(80, 20, 2.2) + circ(20, 80, 2.2), C.red),
  ]),
  a(
    'co-filigree',
    'Filigree corner',
    'filigree ornate corner swirl',
    flourish(
      across([
        { line: edge, width: 4, drop: 2.2 },
        { line: heart, width: 4, drop: 1.9 },
        ...shoots(edge, [
          [0.3, 30, '16 1, 14 9, 10 24'],
          [0.5, 30, '10 2, 10 12, 8 28'],
          [0.62, -30, '10 -2, 10 -12, 8 -28'],
        ]),
      ]),
      [100, 100],
      GOLD,
    ),
  ),
  a('co-triangle', 'Triangle corner', 'corner triangle solid geometric', [
    p('M3 3 H58 L3 58 Z', C.navy),
    p('M62 3 H70 L3 70 V62 Z', GOLD),
    p('M74 3 H97 L74 26 L50 27 Z M3 74 V97 L26 74 L27 50 Z', C.teal),
    p(poly(points('30 50, 50 30, 50 50')), C.coral),
    p('M12 12 H36 L12 36 Z', 'none', `stroke="${GOLD}" stroke-width="1.6"`),
  ]),
  a('co-dots', 'Dotted corner', 'corner dots arcs', [
    p('M4 4 H18 A14 14 0 0 1 4 18 Z', INK),
    ...times(6, (ring) => {
      const radius = 24 + 13 * ring;
      const count = 4 + 2 * ring;
      return times(count, (i) => {
        const angle = (Math.PI / 2) * ((i + 0.5) / count);
        return p(circ(4 + radius * Math.cos(angle), 4 + radius * Math.sin(angle), 4.4 - 0.64 * ring), INK);
      }).join('');
    }),
  ]),
  a('co-bracket', 'Bracket corner', 'corner bracket frame ticket', [
    sp('M6 96 V34 A28 28 0 0 0 34 6 H96', INK, 4, 'stroke-linecap="butt"'),
    sp('M14 96 V41 A34 34 0 0 0 41 14 H96', INK, 1.4, 'stroke-linecap="butt"'),
    ...times(8, (i) => turned(45 * i, p('M14 14 L12 8.6 L14 3 L16 8.6 Z', INK), 14, 14)),
    p(ngon(4, 50, 23, 3) + ngon(4, 23, 50, 3) + ngon(4, 35, 35, 5), INK),
  ]),
  a(
    'co-swirl',
    'Swirl corner',
    'corner swirl ornament',
    flourish([
      ...across([
        { line: swash, width: 7, drop: 2.6 },
        { line: scroll([4, 4], 4, '34 0.5'), width: 5 },
      ]),
      { line: scroll([2, 2], 45, '44 0'), width: 9 },
    ]),
  ),
];
