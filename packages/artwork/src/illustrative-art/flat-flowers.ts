import { a } from '../entries.ts';
import {
  around,
  circ,
  ellipse,
  leafAt,
  p,
  petals,
  pt,
  rrect,
  sp,
  times,
  turn,
} from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { daisy } from './drawing.ts';

const stem = (bottom: number, top: number, width: number): string =>
  sp(`M50 ${bottom} V${top}`, C.green, width);

const bell = (x: number, y: number): string =>
  p(
    `M${x} ${y - 9} C${x + 10} ${y - 9} ${x + 8} ${y + 3} ${x + 13} ${y + 9} L${x + 5} ${y + 7} L${x} ${y + 12} L${x - 5} ${y + 7} L${x - 13} ${y + 9} C${x - 8} ${y + 3} ${x - 10} ${y - 9} ${x} ${y - 9} Z`,
    C.blue,
  );

export const FLAT_FLOWERS = [
  a('ff-tulip', 'Red tulip', 'tulip flower spring', [
    stem(97, 52, 3.5),
    p(
      'M50 94 C32 90 24 74 24 56 C42 62 50 78 50 94 Z M50 94 C66 90 74 78 75 64 C60 68 51 80 50 94 Z',
      C.leaf,
    ),
    p('M27 14 L40 27 L50 8 L60 27 L73 14 C80 38 70 58 50 58 C30 58 20 38 27 14 Z', C.red),
  ]),
  a('ff-rose', 'Rose', 'rose flower love thank you', [
    stem(97, 60, 3.5),
    leafAt(50, 90, -35, 30, C.leaf) + leafAt(50, 84, 212, 28, C.leaf),
    p(circ(50, 38, 28), C.hot),
    sp('M50 38 a4 4 0 0 1 8 0 a8 8 0 0 1 -16 0 a12 12 0 0 1 24 0 a16 16 0 0 1 -32 0', '#c9184a', 2.4),
  ]),
  a('ff-daisy', 'Daisy', 'daisy flower white', [
    petals(14, 50, 50, 46, 14, C.white).replaceAll(
      'transform',
      'stroke="#d9dee4" stroke-width="1" transform',
    ),
    p(circ(50, 50, 13), C.yellow),
  ]),
  a('ff-sunflower', 'Sunflower', 'sunflower summer', [
    petals(18, 50, 50, 46, 12, C.yellow),
    petals(18, 50, 50, 38, 10, C.gold, 10),
    p(circ(50, 50, 18), C.brown) + p(circ(50, 50, 12), '#7f5539'),
  ]),
  a('ff-poppy', 'Poppy', 'poppy flower red', [
    ...around(4, 50, 50, () => 20, -Math.PI / 4).map(([x, y], i) =>
      p(circ(x, y, 25), i % 2 ? C.red : '#d62839'),
    ),
    p(circ(50, 50, 11), INK),
    ...around(8, 50, 50, () => 16).map(([x, y]) => p(circ(x, y, 2), INK)),
  ]),
  a('ff-lavender', 'Lavender', 'lavender sprig purple', [
    stem(98, 20, 2.5),
    leafAt(50, 94, -50, 24, C.green) + leafAt(50, 96, 230, 22, C.green),
    ...times(8, (i) => {
      const x = i % 2 ? 45 : 55;
      const y = 22 + 7 * i;
      return ellipse(x, y, 5, 7, i % 2 ? C.lilac : C.purple, turn(i % 2 ? -25 : 25, x, y));
    }),
    ellipse(50, 13, 4, 7, C.purple),
  ]),
  a('ff-blossom', 'Cherry blossom', 'sakura cherry blossom spring', [
    ...times(5, (i) => p('M50 50 C31 41 28 16 42 5 L50 12 L58 5 C72 16 69 41 50 50 Z', C.pink, turn(72 * i))),
    p(circ(50, 50, 7), C.hot),
    ...around(5, 50, 50, () => 13).map(([x, y]) => p(circ(x, y, 1.8), C.gold)),
  ]),
  a('ff-hibiscus', 'Hibiscus', 'hibiscus tropical flower', [
    ...around(5, 50, 50, () => 24).map(([x, y]) => p(circ(x, y, 22), C.deep)),
    sp(
      around(5, 50, 50, () => 32, Math.PI / 2)
        .map((notch) => `M50 50 L${pt(notch)}`)
        .join(''),
      '#c9533a',
      2,
    ),
    p(circ(50, 50, 12), '#c1121f'),
    sp('M50 50 L76 24', C.yellow, 2.4),
    p(circ(76, 24, 3.4) + circ(70, 24, 2) + circ(76, 31, 2), C.yellow),
  ]),
  a('ff-bluebell', 'Bluebells', 'bluebell flower blue', [
    sp('M34 97 C28 66 34 30 76 10 M33 46 C36 40 40 40 44 44 M45 26 C50 24 54 24 58 28', C.green, 3),
    leafAt(33, 92, -62, 34, C.leaf),
    bell(46, 54) + bell(60, 36) + bell(80, 20),
  ]),
  a('ff-pot', 'Potted flower', 'plant flower pot', [
    stem(60, 36, 3),
    leafAt(50, 58, -30, 24, C.leaf) + leafAt(50, 58, 210, 24, C.leaf),
    p('M30 64 H70 L65 96 H35 Z', C.deep) + p(rrect(26, 57, 48, 10, 2), '#c1440e'),
    daisy(50, 26, 24, 6, C.yellow, C.deep),
  ]),
];
