import { a } from '../entries.ts';
import {
  around,
  circ,
  ellipse,
  p,
  points,
  pt,
  rrect,
  smoothClosed,
  sp,
  star,
  times,
  turn,
} from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { SHINE, sprinkles } from './drawing.ts';

const AVOCADO =
  'M50 4 C63 4 68 17 72 32 C80 45 87 54 87 67 C87 85 70 96 50 96 C30 96 13 85 13 67 C13 54 20 45 28 32 C32 17 37 4 50 4 Z';

const segment = (i: number): string => {
  const at = (angle: number): string => pt([50 + 34 * Math.cos(angle), 50 + 34 * Math.sin(angle)]);
  const from = (i * Math.PI) / 4 + 0.1;
  const to = ((i + 1) * Math.PI) / 4 - 0.1;
  const core = (from + to) / 2;
  return p(
    `M${pt([50 + 5 * Math.cos(core), 50 + 5 * Math.sin(core)])} L${at(from)} A34 34 0 0 1 ${at(to)} Z`,
    C.yellow,
  );
};

const halfDisc = (radius: number, fill: string): string =>
  p(`M${50 - radius} 30 A${radius} ${radius} 0 0 0 ${50 + radius} 30 Z`, fill);

export const FOOD = [
  a('fd-pizza', 'Pizza slice', 'pizza slice food italian', [
    p('M14 26 C38 14 62 14 86 26 L52.4 94 Q50 98 47.6 94 Z', C.yellow),
    p(circ(36, 38, 7.4) + circ(62, 42, 7.4) + circ(48, 62, 7) + circ(51, 80, 4), C.red),
    p(circ(49, 42, 2.6) + circ(60, 58, 2.6) + circ(39, 52, 2.2), C.green),
    p('M9 22 C34 4 66 4 91 22 C96 30 88 36 83 33 C62 22 38 22 17 33 C12 36 4 30 9 22 Z', C.orange),
  ]),
  a('fd-donut', 'Donut', 'donut doughnut sweet', [
    p(circ(50, 50, 45) + circ(50, 50, 13), '#e5b27a', 'fill-rule="evenodd"'),
    p(
      smoothClosed(around(14, 50, 50, (_, i) => (i % 2 ? 36 : 41))) + circ(50, 50, 15),
      C.hot,
      'fill-rule="evenodd"',
    ),
    sprinkles(
      around(12, 50, 50, (_, i) => 22 + 5 * (i % 3)),
      8,
      2.8,
      47,
      [C.yellow, C.sea, C.white],
    ),
  ]),
  a('fd-icecream', 'Ice cream', 'ice cream cone summer sweet', [
    p('M29 54 H71 L50 98 Z', C.sand),
    sp('M36 55 L58 81 M47 55 L63.5 72 M64 55 L42 81 M53 55 L36.5 72', '#d9a870', 1.6),
    p(circ(50, 27, 17), C.pink) + p(circ(36, 43, 16), '#ff9ebd') + p(circ(64, 43, 16), '#ff9ebd'),
    p(rrect(22, 50, 56, 10, 5), '#ff9ebd'),
    sp('M52 9 C54 4 58 3 62 4', C.green, 2.4) + p(circ(50, 12, 6), C.red),
  ]),
  a('fd-cupcake', 'Cupcake', 'cupcake muffin cake sweet birthday', [
    p('M22 58 H78 L69 95 H31 Z', C.sea),
    sp('M33 60 L38 94 M44.5 60 L46.5 94 M55.5 60 L53.5 94 M67 60 L62 94', '#2a9dbd', 2),
    p(smoothClosed(points('16 60, 18 44, 32 32, 50 17, 68 32, 82 44, 84 60'), 0.8), C.pink),
    p(rrect(14, 54, 72, 11, 5.5), '#ff9ebd'),
    p(circ(50, 16, 7), C.red) + p(circ(47.6, 13.6, 1.8), C.white, SHINE),
    sprinkles(points('34 46, 46 36, 57 48, 67 42, 42 55, 72 54'), 7, 2.4, 61, [C.yellow, C.white, C.teal]),
  ]),
  a('fd-burger', 'Burger', 'burger hamburger fast food', [
    p(rrect(10, 74, 80, 17, 8), C.orange),
    p(rrect(8, 59, 84, 15, 7), '#7a4a32'),
    p('M10 54 H90 L76 58 L64 70 L52 58 H10 Z', C.yellow),
    p(`M92 44 V50 ${'a5.25 6 0 0 1 -10.5 0 '.repeat(8)}V44 Z`, C.leaf),
    p('M9 46 C9 20 30 9 50 9 C70 9 91 20 91 46 Z', C.orange),
    sprinkles(points('34 26, 50 19, 66 27, 46 33, 60 37, 28 38'), 6, 3, 40, [C.cream]),
  ]),
  a('fd-watermelon', 'Watermelon', 'watermelon fruit summer', [
    halfDisc(46, '#3f9e6f') + halfDisc(41, C.white) + halfDisc(37, C.red),
    ...points('32 40, 50 40, 68 40, 41 53, 59 53').map(([x, y]) => ellipse(x, y, 2, 3.4, INK)),
  ]),
  a('fd-avocado', 'Avocado', 'avocado fruit healthy food', [
    p(AVOCADO, '#386641'),
    p(AVOCADO, '#c5e17a', 'transform="translate(6.5 7) scale(.87)"'),
    p(circ(50, 66, 17), '#8a5a3b') + ellipse(44, 60, 5, 3.4, C.white, `${SHINE} ${turn(-35, 44, 60)}`),
  ]),
  a('fd-mug', 'Hot drink', 'mug coffee tea cocoa hot drink', [
    sp('M32 30 C26 22 38 16 32 6 M46 30 C40 22 52 16 46 6 M60 30 C54 22 66 16 60 6', C.silver, 3),
    sp('M72 50 H78 A10 10 0 0 1 78 74 H71', C.deep, 7),
    p('M16 40 H76 V76 C76 88 68 95 56 95 H36 C24 95 16 88 16 76 Z', C.deep),
    p(
      'M16 54 C26 46 36 46 46 54 C56 62 66 62 76 54 V64 C66 72 56 72 46 64 C36 56 26 56 16 64 Z',
      C.cream,
      'opacity=".9"',
    ),
  ]),
  a('fd-wine', 'Wine glass', 'wine glass drink cheers', [
    p(rrect(48, 56, 4, 34, 1), C.silver) + ellipse(50, 91, 20, 4.4, C.silver),
    p(
      'M29 6 H71 C79 36 70 59 50 59 C30 59 21 36 29 6 Z',
      '#eef2f5',
      `stroke="${C.silver}" stroke-width="2" stroke-linejoin="round"`,
    ),
    p('M27 26 H73 C75 44 67 56 50 56 C33 56 25 44 27 26 Z', '#9d0208'),
    sp('M35 14 C33 22 33 28 34 32', C.white, 2.6, 'opacity=".7"'),
  ]),
  a('fd-cocktail', 'Cocktail', 'cocktail drink party summer', [
    p(rrect(48.4, 56, 3.2, 34, 1), C.silver) + ellipse(50, 91, 19, 4.2, C.silver),
    p(circ(82, 22, 13), C.yellow) + p(circ(82, 22, 9), '#ffe8a3'),
    sp('M82 22 V13 M82 22 L75 28 M82 22 L89 28', C.yellow, 1.6),
    p('M8 20 H88 L50 62 Q48 63 46 62 Z', '#ffd3e0'),
    p('M16.6 29 H79.4 L50 61 Q48 62 46 61 Z', C.hot),
    sp('M50 52 L30 4 L20 7', INK, 2.5),
  ]),
  a('fd-strawberry', 'Strawberry', 'strawberry fruit berry', [
    p('M50 97 C28 86 10 58 15 38 C19 22 38 22 50 28 C62 22 81 22 85 38 C90 58 72 86 50 97 Z', C.red),
    ...points('32 46, 50 48, 68 46, 25 58, 41 61, 59 61, 75 58, 34 74, 50 75, 66 74, 50 88').map(([x, y]) =>
      ellipse(x, y, 1.5, 2.5, C.yellow),
    ),
    sp('M50 26 C50 16 53 10 58 6', C.green, 3),
    p(star(7, 50, 27, 21, 8), C.leaf),
  ]),
  a('fd-lemon', 'Lemon slice', 'lemon citrus fruit slice', [
    p(circ(50, 50, 45), '#f4c430') + p(circ(50, 50, 39), '#fff3b0'),
    ...times(8, segment),
  ]),
];
