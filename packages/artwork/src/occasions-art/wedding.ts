import { a } from '../entries.ts';
import {
  circ,
  group,
  heart,
  leafAt,
  mirrorX,
  p,
  points,
  rrect,
  scallops,
  around,
  soft,
  sp,
  turned,
} from '../drawing-kit/index.ts';
import { C, GOLDEN, INK } from '../palette.ts';

const BLUSH = '#f2b8b5';
const IVORY = '#fffaf2';
const SAGE = '#8aa68a';
const EDGE = 'stroke="#dccfc0" stroke-width="1.4" stroke-linejoin="round"';

const ring = (x: number, colour: string): string =>
  p(circ(x, 60, 27) + circ(x, 60, 20.5), colour, 'fill-rule="evenodd"');

/** A small garden rose. */
const rose = (x: number, y: number, r: number, fill: string): string =>
  p(scallops(around(7, x, y, () => 0.78 * r)), fill) +
  sp(
    `M${x - 0.1 * r} ${y} a${0.2 * r} ${0.2 * r} 0 0 1 ${0.4 * r} 0 a${0.4 * r} ${0.4 * r} 0 0 1 ${-0.8 * r} 0`,
    C.white,
    0.13 * r,
    'opacity=".8"',
  );

const bell = (degrees: number, fill: string, dark: string): string =>
  turned(
    degrees,
    [
      p(circ(50, 74, 6), dark),
      p(
        'M50 22 C62 22 66 34 67 48 C68 58 71 63 77 68 V72 H23 V68 C29 63 32 58 33 48 C34 34 38 22 50 22 Z',
        fill,
      ),
      p('M23 66 H77 V72 H23 Z', dark),
    ],
    50,
    22,
  );

export const WEDDING = [
  a('we-rings', 'Wedding rings', 'rings gold diamond marriage engagement', [
    ring(35, GOLDEN) + ring(65, C.gold),
    p('M44.4 36.4 A27 27 0 0 1 62 60 H55.5 A20.5 20.5 0 0 0 42 42.6 Z', GOLDEN),
    p('M57 12 H73 L80 20 L65 36 L50 20 Z', '#a2d2ff') +
      p('M57 12 L60 20 H50 Z M73 12 L70 20 H80 Z', '#e0f0ff') +
      p('M60 20 H70 L65 36 Z', '#6faee8'),
  ]),
  a('we-cake', 'Wedding cake', 'cake tiers marriage celebration', [
    p(rrect(30, 22, 40, 24, 3) + rrect(20, 44, 60, 24, 3) + rrect(10, 66, 80, 24, 3), IVORY, EDGE),
    sp('M20 50 q7.5 9 15 0 t15 0 t15 0 t15 0 M10 72 q8 9 16 0 t16 0 t16 0 t16 0 t16 0', BLUSH, 2),
    rose(34, 46, 7, BLUSH) + rose(45, 47, 5, C.coral) + leafAt(26, 46, 170, 10, SAGE),
    rose(68, 68, 7, BLUSH) + rose(57, 69, 5, C.coral) + leafAt(75, 68, 8, 10, SAGE),
    p(heart(44, 13, 0.17) + heart(56, 13, 0.17), C.red),
    p(rrect(4, 89, 92, 6, 3), GOLDEN),
  ]),
  a('we-dress', 'Wedding dress', 'dress bride gown white', [
    p(
      'M38 6 C40 16 45 20 50 20 C55 20 60 16 62 6 L66 8 C67 22 62 34 59 42 C66 62 82 80 88 94 C66 99 34 99 12 94 C18 80 34 62 41 42 C38 34 33 22 34 8 Z',
      IVORY,
      EDGE,
    ),
    p('M41 40 H59 V46 H41 Z', BLUSH),
    sp('M46 48 C44 66 38 82 32 94 M54 48 C56 66 62 82 68 94 M50 48 V96', '#e6dacb', 1.4),
    rose(58, 44, 4.4, C.coral),
  ]),
  a('we-suit', 'Wedding suit', 'suit groom bow tie tuxedo', [
    soft('M30 10 L8 24 L14 92 H86 L92 24 L70 10 Z', INK, 4),
    p('M34 8 L50 52 L66 8 Z', C.white) + sp('M50 30 V48', '#d8dde4', 1.6),
    p('M32 8 L50 56 L42 62 L24 20 Z M68 8 L50 56 L58 62 L76 20 Z', '#42465c'),
    p('M50 19 L37 11 V27 Z M50 19 L63 11 V27 Z', C.red) + p(circ(50, 19, 3.6), '#b8283a'),
    p(circ(50, 68, 2) + circ(50, 80, 2), '#8a8fa8'),
    rose(75, 40, 5, BLUSH),
  ]),
  a('we-dove', 'Dove', 'dove bird peace love olive', [
    p(
      'M6 34 C14 28 22 28 28 34 C40 46 52 44 62 34 C72 24 74 10 72 2 C90 16 96 44 78 62 C84 68 92 72 98 74 C88 84 72 84 60 80 C36 84 20 66 19 46 C18 40 12 38 6 34 Z',
      '#f4f6fa',
      'stroke="#b9c3d3" stroke-width="1.6" stroke-linejoin="round" transform="translate(0 4) scale(.97)"',
    ),
    sp('M42 62 C56 62 68 54 74 42', '#b9c3d3', 1.6),
    p(circ(20, 42, 1.9), INK) + p('M6 37 L0 42 L9 42 Z', C.orange, 'transform="translate(3 0)"'),
    sp('M5 43 C8 50 9 56 8 64', SAGE, 1.8) +
      leafAt(7, 50, 20, 10, SAGE) +
      leafAt(8, 57, 20, 10, SAGE) +
      leafAt(8, 62, 120, 9, SAGE),
  ]),
  a('we-bells', 'Wedding bells', 'bells ring church celebration', [
    group('translate(0 5) scale(.88)', bell(24, C.gold, '#c98f22')),
    group('translate(12 5) scale(.88)', bell(-24, C.yellow, '#d9a02f')),
    mirrorX(p('M50 20 C40 6 24 4 22 14 C20 26 38 28 50 20 Z M48 22 L34 40 L42 39 L46 44 L52 24 Z', BLUSH)),
    p(circ(50, 20, 5), C.coral),
  ]),
  a('we-bouquet', 'Bridal bouquet', 'bouquet flowers bride roses thank you', [
    ...points('22 30, 78 30, 14 46, 86 46, 50 8, 34 12, 66 12').map(([x, y]) =>
      leafAt(
        50 + (x - 50) * 0.66,
        40 + (y - 38) * 0.62,
        (Math.atan2(y - 40, x - 50) * 180) / Math.PI,
        20,
        SAGE,
      ),
    ),
    p('M40 58 L60 58 L56 96 H44 Z', SAGE),
    rose(32, 30, 14, C.coral) +
      rose(68, 30, 14, BLUSH) +
      rose(50, 20, 13, '#fbe3d9') +
      rose(34, 50, 13, BLUSH) +
      rose(66, 50, 13, C.coral) +
      rose(50, 42, 15, '#e58a8f'),
    p('M41 66 H59 L58 76 H42 Z', C.white, EDGE),
    p('M50 71 L38 64 V78 Z M50 71 L62 64 V78 Z', BLUSH) + sp('M48 74 L42 92 M52 74 L58 92', BLUSH, 2.4),
  ]),
  a('we-ring-box', 'Ring in its box', 'ring box proposal engagement', [
    p('M16 8 H84 L92 44 H8 Z', '#7d2a3c') + p('M22 13 H78 L84 40 H16 Z', '#a33c52'),
    p(circ(50, 42, 15) + circ(50, 42, 11), C.gold, 'fill-rule="evenodd"'),
    p('M44 17 H56 L60 22 L50 32 L40 22 Z', '#a2d2ff') + p('M47 22 H53 L50 32 Z', '#6faee8'),
    p(rrect(8, 44, 84, 46, 5), '#7d2a3c') + p('M16 50 H84 V56 H16 Z', '#a33c52'),
    p(circ(50, 68, 4), C.gold),
  ]),
  a('we-car', 'Just married', 'car wedding just married honeymoon', [
    sp('M88 74 L97 82 M88 74 L94 90', INK, 1.2),
    p(
      'M10 60 C10 52 14 50 22 48 L34 30 C36 27 39 26 42 26 H62 C66 26 69 27 71 31 L80 48 C88 49 92 52 92 60 V74 H10 Z',
      '#9cc7c0',
    ),
    p('M32 47 L40 33 H50 V47 Z M55 33 H63 C65 33 66 34 67 36 L73 47 H55 Z', '#eaf5f8'),
    ...[28, 74].map((x) => p(circ(x, 75, 10), INK) + p(circ(x, 75, 4.6), C.silver)),
    p(heart(53, 62, 0.15), C.red),
    p(heart(20, 22, 0.16) + heart(84, 18, 0.2) + heart(8, 36, 0.1), C.hot),
  ]),
  a('we-arch', 'Flower arch', 'arch flowers ceremony garden', [
    sp('M16 96 V46 A34 34 0 0 1 84 46 V96', GOLDEN, 3.4),
    ...points('14 64, 17 42, 28 22, 46 13, 64 15, 78 30').map(
      ([x, y], i) => leafAt(x, y, 200 + 34 * i, 14, SAGE) + leafAt(x, y, 20 + 34 * i, 14, SAGE),
    ),
    ...points('15 58, 18 40, 28 26, 42 15, 58 13').map(([x, y], i) =>
      rose(x, y, 9 - (i % 2) * 2, [C.coral, BLUSH, '#fbe3d9'][i % 3]!),
    ),
    rose(84, 66, 8, BLUSH) +
      rose(83, 78, 6, C.coral) +
      leafAt(84, 58, -80, 13, SAGE) +
      leafAt(84, 84, 80, 12, SAGE),
  ]),
];
