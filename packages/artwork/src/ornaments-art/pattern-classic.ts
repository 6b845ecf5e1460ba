import { a, cut } from '../entries.ts';
import {
  around,
  circ,
  group,
  mirrorX,
  ngon,
  p,
  r1,
  rrect,
  scallops,
  smoothOpen,
  sp,
  spiral,
  star,
  times,
} from '../drawing-kit/index.ts';
import { ANTIQUE_GOLD as GOLD, C, INK } from '../palette.ts';
import { slimLeaf } from './pens.ts';

const lobes = (count: number, radius: number, deep: boolean, start?: number): string =>
  scallops(
    around(count, 50, 50, () => radius, start),
    deep,
  );

const TILE =
  'M50 3 C52 16 64 17 76 23 C85 28 82 42 97 50 C82 58 85 72 76 77 C64 83 52 84 50 97 C48 84 36 83 24 77 C15 72 18 58 3 50 C18 42 15 28 24 23 C36 17 48 16 50 3 Z';
const tile = (scale: number, fill: string): string =>
  p(TILE, fill, `transform="translate(${50 - 50 * scale} ${50 - 50 * scale}) scale(${scale})"`);

/** Half a disc on a baseline, cut where the box ends. */
function scale(cx: number, y: number, radius: number, fill: string): string {
  const left = Math.max(0, cx - radius);
  const right = Math.min(100, cx + radius);
  const top = (x: number): number => r1(y - Math.sqrt(Math.max(0, radius ** 2 - (x - cx) ** 2)));
  return p(`M${left} ${top(left)} A${radius} ${radius} 0 0 1 ${right} ${top(right)} V${y} H${left} Z`, fill);
}

const seigaiha = times(5, (row) =>
  (row % 2 ? [30, 70] : [10, 50, 90])
    .flatMap((cx) =>
      [20, 14, 8].map((radius, i) => scale(cx, 30 + 14 * row, radius, i % 2 ? C.white : C.blue)),
    )
    .join(''),
);

export const PATTERN_CLASSIC = [
  a('pc-quatrefoil', 'Quatrefoil', 'quatrefoil classic gothic', [
    p(lobes(4, 27, true, -Math.PI / 4), C.navy) +
      p(lobes(4, 17, true, -Math.PI / 4), C.white) +
      p(circ(50, 50, 6), C.navy),
  ]),
  a('pc-damask', 'Damask motif', 'damask classic ornament', [
    mirrorX(
      [
        sp(
          smoothOpen([[50, 82], [34, 78], [22, 66], ...spiral(24, 52, 10, 2.4, 1.1, 0.9 * Math.PI, 16)]),
          C.purple,
          4.4,
        ),
        sp(smoothOpen([[47, 30], [38, 30], ...spiral(32, 24, 7, 1.6, -1.1, 0.4 * Math.PI, 14)]), C.purple, 3),
        slimLeaf(40, 84, 160, 22, 8, C.purple) +
          slimLeaf(22, 72, 205, 15, 7, C.purple) +
          slimLeaf(42, 22, -118, 16, 7, C.purple),
      ].join(''),
    ),
    p('M50 26 C66 40 66 62 50 78 C34 62 34 40 50 26 Z', C.purple) +
      p('M50 38 C57 46 57 58 50 66 C43 58 43 46 50 38 Z', C.white),
    p('M50 3 C57 10 57 17 50 24 C43 17 43 10 50 3 Z', C.purple) + p(ngon(4, 50, 91, 6), C.purple),
  ]),
  a('pc-moroccan', 'Moroccan tile', 'moroccan lattice tile', [
    tile(1, C.teal),
    tile(0.74, C.white),
    tile(0.5, C.teal),
  ]),
  a('pc-fleur', 'Fleur-de-lis', 'fleur de lis classic royal', [
    p('M50 3 C63 18 67 33 60 48 C57 55 54 59 54 65 H46 C46 59 43 55 40 48 C33 33 37 18 50 3 Z', GOLD),
    mirrorX(
      p(
        'M45 65 C42 48 34 32 20 31 C6 30 1 45 7 55 C11 62 21 61 22 53 C17 54 14 49 18 45 C27 41 33 54 36 65 Z',
        GOLD,
      ) + p('M44 72 C44 82 36 90 27 87 C32 84 35 79 35 72 Z', GOLD),
    ),
    p(rrect(29, 65, 42, 7, 3), GOLD) + p('M46 72 H54 C54 82 58 88 50 98 C42 88 46 82 46 72 Z', GOLD),
  ]),
  a('pc-medallion', 'Medallion', 'medallion rosette classic', [
    p(lobes(16, 42, false), C.navy) +
      p(star(8, 50, 50, 38, 25), C.gold) +
      p(lobes(8, 15, true), C.navy) +
      p(circ(50, 50, 6), C.gold),
  ]),
  a('pc-star-tile', 'Star tile', 'islamic star tile geometric', [
    p(star(8, 50, 50, 47, 35.6), C.blue) +
      p(star(8, 50, 50, 33, 25), C.white) +
      p(ngon(8, 50, 50, 16, -Math.PI / 2 + Math.PI / 8), C.blue),
  ]),
  a(
    'pc-greek-key',
    'Greek key',
    'greek key meander border',
    [
      sp(
        times(6, (i) => `M${4 + 30 * i} 34 V6 h24 V26 h-14 V16 h6`).join(' '),
        INK,
        3,
        'stroke-linecap="square" stroke-linejoin="miter"',
      ),
    ],
    [184, 40],
  ),
  cut(a('pc-seigaiha', 'Wave scales', 'seigaiha wave pattern japanese', group('translate(0 2)', seigaiha))),
];
