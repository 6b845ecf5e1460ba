import { a } from '../entries.ts';
import { circ, ellipse, p, rrect, sp, turned } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const CLAY = '#c9825b';

const mitten = (fill: string, cuff: string): string =>
  p('M32 70 V36 C32 12 68 12 68 36 V40 C74 30 88 36 82 48 L68 70 Z', fill) +
  p(rrect(28, 68, 44, 18, 5), cuff) +
  sp('M40 44 L50 34 L60 44 M40 54 L50 44 L60 54', cuff, 3);

export const MAKING = [
  a('mk-coat', 'Winter coat', 'coat winter wool clothes fashion', [
    p('M34 8 L12 24 L4 74 L18 78 L26 46 V94 H74 V46 L82 78 L96 74 L88 24 L66 8 Z', '#b5543a'),
    p('M34 8 L50 40 L28 34 Z M66 8 L50 40 L72 34 Z', '#8f3d28') + sp('M50 40 V93', '#8f3d28', 2.4),
    p(circ(44, 50, 2.8) + circ(44, 62, 2.8) + circ(44, 74, 2.8), C.cream),
    sp('M30 70 H39 M61 70 H70', '#8f3d28', 3.4) + p('M38 6 H62 L50 30 Z', C.gold),
  ]),
  a('mk-shirt', 'Shirt', 'shirt clothes white fashion', [
    p('M36 8 L12 20 L2 48 L18 56 L25 44 V94 H75 V44 L82 56 L98 48 L88 20 L64 8 Z', '#f6f8fb'),
    p('M36 8 L50 24 L42 34 L30 13 Z M64 8 L50 24 L58 34 L70 13 Z', '#c9d6e6') +
      sp('M50 26 V93', '#c9d6e6', 2),
    p(circ(50, 42, 2) + circ(50, 56, 2) + circ(50, 70, 2) + circ(50, 84, 2), C.blue),
    p('M60 46 H71 V56 L65.5 60 L60 56 Z', '#dfe7f1') + sp('M25 44 V60 M75 44 V60', '#c9d6e6', 2),
  ]),
  a('mk-mittens', 'Mittens', 'mittens gloves winter wool knitted', [
    `<g transform="translate(-14 6) scale(.86)">${turned(-12, mitten(C.teal, C.cream))}</g>`,
    `<g transform="translate(30 16) scale(.8)">${turned(14, mitten(C.red, C.cream))}</g>`,
  ]),
  a('mk-hanger', 'Clothes rail', 'hanger rail wardrobe clothes shop', [
    sp('M10 96 V14 H90 V96 M2 96 H18 M82 96 H98', INK, 4),
    sp('M30 15 V22 M50 15 V22 M70 15 V22', '#8d99ae', 2.4),
    p('M30 20 L42 30 V74 H18 V30 Z', C.coral) + p('M50 20 L62 30 V84 H38 V30 Z', C.gold),
    p('M70 20 L82 30 V68 H58 V30 Z', C.teal),
  ]),
  a('mk-clay', 'Clay on a wheel', 'clay pottery wheel craft studio', [
    p('M30 70 C18 54 26 40 36 34 C32 26 34 20 38 16 H62 C66 20 68 26 64 34 C74 40 82 54 70 70 Z', CLAY),
    ellipse(50, 16, 12, 4, '#8f5435') +
      sp('M28 50 C40 56 60 56 72 50 M30 60 C42 66 58 66 70 60', '#a9653f', 2.4),
    ellipse(50, 72, 42, 9, '#8d99ae') + p('M8 72 A42 9 0 0 0 92 72 V78 A42 9 0 0 1 8 78 Z', '#6b7690'),
    p('M43 86 H57 V98 H43 Z', '#6b7690'),
  ]),
  a('mk-kiln', 'Kiln', 'kiln oven pottery fire craft', [
    p('M10 92 V46 A40 38 0 0 1 90 46 V92 Z', '#a8563c') + p(rrect(42, 0, 16, 14, 2), '#8a4330'),
    sp(
      'M14 36 H32 M68 36 H86 M11 54 H24 M76 54 H89 M11 72 H24 M76 72 H89 M30 20 H46 M56 20 H70',
      '#c97a5c',
      2.6,
    ),
    p('M26 92 V60 A24 24 0 0 1 74 60 V92 Z', '#3a1d1a'),
    p('M50 42 C56 56 68 62 66 76 C65 86 58 92 50 92 C42 92 35 86 34 76 C33 66 44 60 50 42 Z', '#f4772e'),
    p('M50 60 C54 68 60 72 59 80 C58 88 54 92 50 92 C46 92 42 88 41 80 C41 73 47 69 50 60 Z', C.yellow),
    p(rrect(4, 91, 92, 6, 2), '#6d3a2c'),
  ]),
  a('mk-old-chair', 'Broken chair', 'chair old broken wood repair', [
    sp('M28 8 L32 58 M70 6 L68 58', '#8a5f42', 7) + sp('M29 18 L70 14 M31 34 L69 32', '#a8784f', 6),
    p('M20 56 H80 L84 67 H16 Z', '#a8784f') + sp('M24 68 L20 96 M78 68 L82 96 M66 68 L67 84', '#8a5f42', 7),
    sp('M38 93 L62 97', '#8a5f42', 7) + sp('M44 57 L48 62 L45 67', '#6b4630', 2.2),
  ]),
  a('mk-laptop', 'Laptop', 'laptop computer office work meeting', [
    p(rrect(14, 18, 72, 52, 5), INK) + p(rrect(19, 23, 62, 42, 2), C.sky),
    p(circ(38, 39, 7) + circ(63, 39, 7), C.sand) +
      p('M27 58 A11 11 0 0 1 49 58 V65 H27 Z', C.red) +
      p('M52 58 A11 11 0 0 1 74 58 V65 H52 Z', C.teal),
    p('M4 72 H96 L92 82 H8 Z', '#adb5bd') + p(rrect(40, 72, 20, 4, 2), '#7d8796'),
  ]),
  a('mk-page', 'Half a page', 'page paper writing draft list', [
    turned(-4, [
      p(rrect(18, 6, 62, 86, 3), C.white, 'stroke="#cfd6e0" stroke-width="1.4"') +
        p('M18 6 H80 V16 H18 Z', C.coral),
      sp('M27 28 H70 M27 40 H66 M27 52 H48', INK, 3.4),
    ]),
    turned(
      38,
      [
        p('M66 34 H76 V76 L71 88 L66 76 Z', C.yellow),
        p('M66 76 H76 L71 88 Z', C.sand),
        p('M66 28 H76 V36 H66 Z', C.hot),
      ],
      71,
      60,
    ),
  ]),
  a('mk-crumpled', 'Crumpled paper', 'paper crumpled waste draft idea', [
    p('M22 34 L40 14 L62 18 L84 32 L90 58 L76 82 L48 90 L22 78 L10 56 Z', '#f4f1ea'),
    p(
      'M40 14 L46 40 L22 34 Z M62 18 L84 32 L62 46 Z M90 58 L68 62 L76 82 Z M22 78 L40 62 L48 90 Z',
      '#dcd6c8',
    ),
    sp('M46 40 L62 46 L68 62 L40 62 L46 40 M10 56 L40 62', '#c3bba9', 2.2),
  ]),
];
