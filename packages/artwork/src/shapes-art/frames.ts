import { a } from '../entries.ts';
import {
  around,
  circ,
  ellipse,
  leafAt,
  p,
  radians,
  rrect,
  scallops,
  sp,
  star,
  times,
  turn,
  turned,
} from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const HOLE = 'fill-rule="evenodd"';
const WOOD = ['#8a5a3b', '#a8734d', '#6d4329'] as const;

const GREENS = ['#5d7f4c', '#86a873'] as const;

/** Leaves along the ring, largest in the middle of the spray, which lies at that angle. */
const sprayOnRing = (middle: number, count: number, length: number): string =>
  times(count, (i) => {
    const angle = middle + 12 * (i - (count - 1) / 2);
    const x = 50 + 37 * Math.cos(radians(angle));
    const y = 50 + 37 * Math.sin(radians(angle));
    const size = length * (1 - 0.11 * Math.abs(i - (count - 1) / 2));
    return leafAt(x, y, angle + 45, size, GREENS[0]) + leafAt(x, y, angle + 135, 0.7 * size, GREENS[1]);
  }).join('');

/** The four corners of a square frame, each turned from the upper left one. */
const corners = (markup: string): string => times(4, (i) => turned(90 * i, markup)).join('');

export const FRAMES = [
  a('fr-polaroid', 'Instant photo', 'photo frame instant picture', [
    p(
      `${rrect(12, 4, 76, 92, 2)} M19 11 V73 H81 V11 Z`,
      '#fbfaf7',
      `${HOLE} stroke="#d9d5cc" stroke-width="1"`,
    ),
  ]),
  a('fr-gold', 'Gold frame', 'gold picture frame classic', [
    p('M4 4 H96 V96 H4 Z M18 18 V82 H82 V18 Z', C.gold, HOLE),
    p('M4 4 H96 L82 18 H18 V82 L4 96 Z', '#f6dc98', 'opacity=".6"'),
    sp('M10.5 10.5 H89.5 V89.5 H10.5 Z', '#a87a1e', 1.4),
    sp('M18 18 H82 V82 H18 Z', '#a87a1e', 1),
    corners(p(circ(10.5, 10.5, 4), '#a87a1e')),
  ]),
  a('fr-wood', 'Wooden frame', 'wood picture frame rustic', [
    p('M4 4 H96 V96 H4 Z M17 17 V83 H83 V17 Z', WOOD[0], HOLE),
    p('M4 4 H96 L83 17 H17 Z M4 96 H96 L83 83 H17 Z', WOOD[1]),
    sp(
      'M14 8 H60 M68 8 H84 M22 12.5 H50 M16 92 H44 M52 92 H86 M30 87.5 H70 M8 20 V58 M8 66 V82 M12.5 30 V70 M92 16 V44 M92 54 V84 M87.5 28 V66',
      WOOD[2],
      0.9,
    ),
  ]),
  a('fr-scalloped', 'Scalloped frame', 'photo frame scalloped vintage', [
    p(`${scallops(around(20, 50, 50, () => 42))} ${circ(50, 50, 33)}`, C.mint, HOLE),
    sp(circ(50, 50, 37), C.white, 1.4, 'stroke-dasharray="0.1 4"'),
  ]),
  a('fr-film', 'Film strip', 'film strip photo cinema', [
    p(
      [
        'M4 14 H96 V86 H4 Z',
        'M10 28 V72 H48 V28 Z',
        'M52 28 V72 H90 V28 Z',
        ...times(8, (i) => [18, 77].map((y) => rrect(8 + 11 * i, y, 6, 5, 1)).join(' ')),
      ].join(' '),
      INK,
      HOLE,
    ),
  ]),
  a('fr-leaves', 'Leafy frame', 'photo frame leaves botanical round', [
    sp(circ(50, 50, 37), GREENS[0], 1.4),
    sprayOnRing(205, 9, 17),
    sprayOnRing(25, 6, 14),
    p(circ(17, 66, 2.6) + circ(14, 58, 1.9) + circ(83, 33, 2.3), C.coral),
  ]),
  a('fr-stamp', 'Stamp edge', 'photo frame postage stamp perforated', [
    p(
      `M10 4 ${'a4 4 0 0 0 8 0 h2 '.repeat(8)}V10 ${'a4 4 0 0 0 0 8 v2 '.repeat(8)}H90 ${'a4 4 0 0 0 -8 0 h-2 '.repeat(8)}V90 ${'a4 4 0 0 0 0 -8 v-2 '.repeat(8)}Z M20 20 V80 H80 V20 Z`,
      '#f3e9d8',
      HOLE,
    ),
  ]),
  a('fr-oval', 'Oval portrait', 'portrait frame oval antique', [
    p('M50 2 A38 48 0 1 0 50.1 2 Z M50 14 A28 36 0 1 1 49.9 14 Z', '#7a4b35', HOLE),
    ellipse(50, 50, 34, 43, 'none', 'stroke="#c99a6b" stroke-width="1.6"'),
    ellipse(50, 50, 29.5, 37.5, 'none', 'stroke="#e7c08a" stroke-width="2"'),
  ]),
  a('fr-stars', 'Star frame', 'photo frame stars party kids', [
    sp(rrect(12, 12, 76, 76, 8), C.purple, 5),
    ...[
      [12, 14, 11, C.yellow],
      [88, 20, 8, C.hot],
      [86, 86, 11, C.yellow],
      [14, 82, 8, C.sea],
    ].map(([x, y, size, fill], i) =>
      p(star(5, +x!, +y!, +size!, +size! * 0.45), String(fill), turn(12 * i, +x!, +y!)),
    ),
  ]),
];
