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
  a('mk-boots', 'Leather boots', 'boots shoes leather winter repair', [
    p('M28 8 H62 V52 C74 58 92 58 94 76 V82 H24 Z', '#8a5331') + p('M28 8 H62 V18 H28 Z', '#6f4022'),
    sp('M62 28 H50 M62 38 H50 M62 48 H52', C.gold, 3.4) +
      p('M22 82 H96 V90 H22 Z', INK) +
      p('M22 90 H42 V95 H22 Z', INK),
  ]),
  a('mk-yarn', 'Ball of wool', 'wool yarn knitting needles scarf craft', [
    sp('M12 12 L70 78 M88 12 L30 78', '#b98050', 4.6) + p(circ(12, 12, 5) + circ(88, 12, 5), C.gold),
    p(circ(50, 60, 33), C.hot) +
      sp(
        'M22 48 C38 34 62 34 79 46 M18 62 C38 46 64 48 83 62 M26 80 C34 58 46 40 60 29 M44 92 C50 72 60 52 76 40',
        '#c93a69',
        2.8,
      ),
    sp('M78 80 C90 92 96 84 98 94', C.hot, 3.4),
  ]),
  a('mk-sewing', 'Sewing machine', 'sewing machine tailor mending clothes', [
    p('M14 20 H82 A10 10 0 0 1 92 30 V74 H70 V44 H34 V54 H14 Z', C.teal) +
      p(rrect(4, 72, 92, 16, 4), '#1b665d'),
    sp('M24 54 V70', '#adb5bd', 3) + p(circ(86, 38, 8), C.gold) + p(rrect(40, 8, 12, 12, 2), C.red),
    sp('M46 20 C36 30 24 30 24 54', C.red, 1.4) + p('M8 68 H44 V74 H8 Z', C.pink),
  ]),
  a('mk-scarf', 'Scarf', 'scarf silk wool winter accessory', [
    p('M56 40 L74 92 L56 96 L44 44 Z', '#c22f3c') +
      p('M20 28 C20 8 80 8 80 28 C80 50 20 50 20 28 Z', C.red) +
      ellipse(50, 25, 20, 8, '#8f2430'),
    p('M38 42 L30 96 H50 L56 44 Z', C.red) + sp('M34 76 H52 M32 84 H51', C.cream, 3.4),
    sp('M32 96 V99 M38 96 V99 M44 96 V99', C.red, 2),
  ]),
  a('mk-earrings', 'Gold hoops', 'earrings gold hoops jewellery', [
    sp('M29 34a20 20 0 1 0 .1 0M72 44a17 17 0 1 0 .1 0', '#d9a441', 6),
    sp('M29 34 V24 M72 44 V34', '#d9a441', 3) + p(circ(29, 21, 4.6) + circ(72, 31, 4.2), C.sea),
    sp('M14 46 C16 41 20 39 24 38', C.warm, 2.4),
  ]),
  a('mk-phone', 'Phone', 'phone mobile call chat photo', [
    p(rrect(24, 3, 52, 94, 9), INK) + p(rrect(28, 11, 44, 76, 3), C.sky),
    p(rrect(33, 20, 26, 13, 6), C.white) +
      p(rrect(41, 39, 26, 13, 6), C.leaf) +
      p(rrect(33, 58, 20, 13, 6), C.white),
    p(circ(50, 92, 2.4), '#adb5bd'),
  ]),
  a('mk-calculator', 'Calculator', 'calculator accounts tax numbers', [
    p(rrect(18, 4, 64, 92, 7), C.navy) + p(rrect(26, 12, 48, 18, 3), C.mint) + sp('M58 25 H68', C.navy, 3.4),
    p([38, 52, 66].flatMap((y) => [26, 40, 54].map((x) => rrect(x, y, 10, 10, 2))).join(''), C.white),
    p([38, 52].map((y) => rrect(67, y, 8, 10, 2)).join('') + rrect(67, 66, 8, 24, 2), C.orange) +
      p(rrect(26, 80, 38, 10, 2), C.white),
  ]),
  a('mk-printer', 'Printer', 'printer office paper jam', [
    p('M26 6 H74 V36 H26 Z', C.white, 'stroke="#cfd6e0" stroke-width="1.4"') +
      p(rrect(8, 32, 84, 40, 6), '#6b7690'),
    p('M22 60 H78 V66 H22 Z', INK) +
      p('M28 63 H72 L76 94 L62 88 L50 95 L38 88 L24 94 Z', C.white, 'stroke="#cfd6e0" stroke-width="1.4"'),
    sp('M36 72 H64 M36 79 H56', '#adb5bd', 2.4) +
      p(circ(80, 43, 3.4), C.red) +
      sp('M34 16 H66 M34 24 H58', '#cfd6e0', 2.4),
  ]),
  a('mk-parcel', 'Parcel', 'parcel box order post delivery', [
    p('M10 30 L50 14 L90 30 V78 L50 94 L10 78 Z', '#d9a870') +
      p('M10 30 L50 46 L90 30 L50 14 Z', '#eac493') +
      p('M50 46 V94 L90 78 V30 Z', '#c08f58'),
    p('M28 23 L68 39 V52 L78 48 V35 L38 19 Z', C.red) + p('M16 54 L36 62 V75 L16 67 Z', C.white),
  ]),
  a('mk-vase', 'Vase', 'vase ceramic flowers home decoration', [
    sp('M50 44 C48 30 40 20 32 12 M50 44 C52 28 60 18 70 12 M50 44 V8', C.green, 3),
    p(circ(31, 11, 7), C.coral) + p(circ(50, 8, 7), C.yellow) + p(circ(71, 12, 7), C.hot),
    p('M38 42 H62 C60 52 78 58 76 76 C75 88 66 95 50 95 C34 95 25 88 24 76 C22 58 40 52 38 42 Z', C.blue),
    sp('M26 70 C34 64 42 76 50 70 C58 64 66 76 74 70', C.white, 3.4),
  ]),
  a('mk-bed', 'Made bed', 'bed sleep bedroom sheets pillow', [
    p(rrect(6, 18, 88, 44, 8), C.brown) +
      p(rrect(4, 48, 92, 36, 6), C.white, 'stroke="#cfd6e0" stroke-width="1.4"'),
    p(rrect(14, 36, 32, 18, 7) + rrect(54, 36, 32, 18, 7), C.cream, 'stroke="#e6dcc0" stroke-width="1.4"'),
    p('M4 60 H96 V84 H4 Z', C.sea) +
      p('M4 58 H96 V66 H4 Z', C.sky) +
      sp('M12 84 V94 M88 84 V94', '#7a4d33', 6),
  ]),
  a('mk-bathtub', 'Bathtub', 'bathtub bath foam wellness evening', [
    sp('M82 52 V22 C82 10 66 10 66 20', '#adb5bd', 4.6),
    p(
      circ(22, 44, 9) + circ(36, 38, 11) + circ(52, 43, 10) + circ(66, 46, 7),
      C.white,
      'stroke="#cfe3f0" stroke-width="1.4"',
    ),
    p('M6 50 H94 C94 74 84 86 68 86 H32 C16 86 6 74 6 50 Z', C.coral) + p(rrect(2, 47, 96, 8, 4), C.cream),
    sp('M28 86 L24 95 M72 86 L76 95', C.gold, 5),
  ]),
  a('mk-solar', 'Solar roof', 'solar panel roof sun energy house', [
    p(circ(80, 18, 12), C.yellow) +
      p('M4 62 L30 24 H96 L84 62 Z', C.deep) +
      p('M12 62 H78 V94 H12 Z', C.cream),
    p('M22 56 L40 30 H82 L74 56 Z', C.navy) + sp('M31 43 H78 M36 56 L53 30 M54 56 L66 30', C.sea, 1.8),
    p(rrect(24, 72, 14, 22, 2), C.teal) + p(rrect(50, 72, 16, 12, 2), C.sky),
  ]),
  a('mk-crane', 'Paper bird', 'paper bird origami crane fold', [
    p('M50 62 L4 30 L40 34 Z', C.hot) +
      p('M50 62 L58 6 L74 48 Z', C.coral) +
      p('M34 62 H72 L52 86 Z', '#c93a69'),
    p('M72 62 L96 34 L88 32 L60 56 Z', C.hot) +
      p('M88 32 L80 38 L96 34 Z', '#c93a69') +
      p('M50 62 L40 34 L58 48 Z', '#ff8fb0'),
  ]),
];
