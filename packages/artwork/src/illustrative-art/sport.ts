import { a } from '../entries.ts';
import {
  around,
  circ,
  ngon,
  p,
  points,
  poly,
  r1,
  rrect,
  soft,
  sp,
  star,
  times,
  turned,
} from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const ball = (fill: string, extra = ''): string => p(circ(50, 50, 46), fill, extra);
const patch = (i: number): number => -Math.PI / 2 + (2 * Math.PI * i) / 5 + Math.PI;

function stitches(i: number): string {
  const y = 26 + 10 * i;
  const bend = 4 * Math.sin(i / 1.6);
  return sp(`M${r1(28 + bend)} ${y} l6 -3 M${r1(72 - bend)} ${y} l-6 -3`, C.red, 1.8);
}

export const SPORT = [
  a('sp-soccer', 'Football', 'soccer ball football', [
    ball(C.white, `stroke="${INK}" stroke-width="2.5"`),
    p(ngon(5, 50, 50, 15), INK),
    ...around(5, 50, 50, () => 15).map(([x, y]) =>
      sp(`M${r1(x)} ${r1(y)} L${r1(50 + 1.9 * (x - 50))} ${r1(50 + 1.9 * (y - 50))}`, INK, 2),
    ),
    ...around(5, 50, 50, () => 38).map(([x, y], i) => p(ngon(5, x, y, 9, patch(i)), INK)),
    sp(circ(50, 50, 46), INK, 3),
  ]),
  a('sp-basketball', 'Basketball', 'basketball ball', [
    ball(C.deep),
    sp(
      'M50 4 V96 M4 50 H96 M18 17 C36 34 36 66 18 83 M82 17 C64 34 64 66 82 83',
      INK,
      2.6,
      'stroke-linecap="butt"',
    ),
  ]),
  a('sp-baseball', 'Baseball', 'baseball ball', [
    ball(C.white, 'stroke="#ced4da" stroke-width="2"'),
    sp('M21 15 C36 34 36 66 21 85 M79 15 C64 34 64 66 79 85', C.red, 2.2),
    ...times(6, stitches),
  ]),
  a('sp-football', 'American football', 'american football rugby ball', [
    turned(-35, [
      p('M6 50 Q50 2 94 50 Q50 98 6 50 Z', C.brown),
      sp('M21 36.5 Q27 50 21 63.5 M79 36.5 Q73 50 79 63.5 M38 50 H62', C.white, 2.4),
      sp(times(5, (i) => `M${40 + 5 * i} 46 V54`).join(' '), C.white, 2.4),
    ]),
  ]),
  a('sp-tennis', 'Tennis ball', 'tennis ball', [
    ball('#c5e063'),
    sp('M20 15 C46 36 46 64 20 85 M80 15 C54 36 54 64 80 85', C.white, 4, 'stroke-linecap="butt"'),
  ]),
  a('sp-volleyball', 'Volleyball', 'volleyball beach ball', [
    ball(C.white),
    ...[C.yellow, C.blue].map((fill, i) =>
      turned(120 * i, p('M50 50 C44 34 50 16 65 6.6 A46 46 0 0 1 95 41 C80 31 62 35 50 50 Z', fill)),
    ),
    ...times(3, (i) => turned(120 * i, sp('M50 50 C44 34 50 16 65 6.6 M50 50 C62 35 80 31 95 41', INK, 2.4))),
    sp(circ(50, 50, 46), INK, 2.5),
  ]),
  a('sp-trophy', 'Trophy', 'trophy cup winner', [
    sp('M30 18 H14 C14 38 22 44 34 45 M70 18 H86 C86 38 78 44 66 45', C.gold, 5),
    p('M46 58 H54 V76 H46 Z', C.gold),
    p('M27 8 H73 V36 C73 52 62 62 50 62 C38 62 27 52 27 36 Z', C.gold),
    p(rrect(30, 76, 40, 8, 2), '#b08d57') + p(rrect(24, 84, 52, 10, 2), INK),
    p(star(5, 50, 32, 12, 5.2), C.warm),
  ]),
  a('sp-bowling', 'Bowling', 'bowling pin ball', [
    p(
      'M68 4 C76 4 78 12 76 20 C74 28 75 34 80 46 C88 64 84 88 80 95 H56 C52 88 48 64 56 46 C61 34 62 28 60 20 C58 12 60 4 68 4 Z',
      C.white,
      `stroke="${INK}" stroke-width="2"`,
    ),
    p('M61.6 25 H74.4 V30 H61 Z', C.red),
    p(circ(34, 68, 27), C.navy) + p(circ(28, 58, 3.4) + circ(38, 56, 3.4) + circ(34, 66, 3.4), '#0b1a30'),
  ]),
  a('sp-whistle', 'Whistle', 'whistle coach referee', [
    sp('M20 28 C18 10 40 4 62 8 C78 11 88 8 94 4', C.silver, 2.4),
    p(circ(20, 33, 7) + circ(20, 33, 3.6), C.silver, 'fill-rule="evenodd"'),
    soft('M36 38 H92 V56 H62 C60 74 50 86 36 86 A24 24 0 0 1 36 38 Z', C.sea, 4),
    p('M80 36 H94 V58 H80 Z', '#0096c7'),
    p(circ(36, 62, 10), C.navy) + p(circ(39, 65, 4), C.sand),
  ]),
  a('sp-medal', 'Gold medal', 'medal winner first', [
    p(poly(points('30 4, 48 4, 56 44, 42 46')), C.red),
    p(poly(points('70 4, 52 4, 44 44, 58 46')), C.blue),
    p(circ(50, 66, 28), C.gold) + p(circ(50, 66, 20), C.yellow),
    sp('M46 60 L52 55 V77 M46 77 H58', '#c98f22', 4),
  ]),
];
