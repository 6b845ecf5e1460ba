import { a } from '../entries.ts';
import {
  ellipse,
  p,
  points,
  poly,
  rrect,
  sp,
  star,
  times,
  turned,
  type Point,
} from '../drawing-kit/index.ts';
import { HOLIDAY as C, INK } from '../palette.ts';
import { burst, EDGED, flagStripes } from './drawing.ts';

/** How far the waving flag lies below its place at x. */
const wave = (x: number): number => 5 * Math.sin((x - 8) / 13);

function wavyBand(top: number, bottom: number, from = 8, to = 92): string {
  const across = times(Math.floor((to - from) / 6) + 1, (i) => from + 6 * i);
  return poly([
    ...across.map((x): Point => [x, top + wave(x)]),
    ...across.toReversed().map((x): Point => [x, bottom + wave(x)]),
  ]);
}

const fan = (radius: number, fill: string): string =>
  p(`M${50 - radius} 12 H${50 + radius} A${radius} ${radius} 0 0 1 ${50 - radius} 12 Z`, fill);

const balloon = (x: number, y: number, fill: string, edge = ''): string =>
  ellipse(x, y, 15, 19, fill, edge) +
  sp(`M${x} ${y + 19} C${x - 4} ${y + 34} ${x + 4} ${y + 44} 50 96`, INK, 1.2);

export const JULY4 = [
  a('j4-flag', 'Flag', 'american flag usa stars stripes', [
    p('M8 18 H92 V82 H8 Z', C.white, 'stroke="#dee2e6" stroke-width="1"'),
    p(flagStripes(8, 18, 84, 64, 13), C.red),
    p('M8 18 H46 V52 H8 Z', C.navy),
    ...times(4, (r) =>
      times(4, (c) => p(star(5, 11.6 + 8.4 * c + 4.2 * (r % 2), 23 + 8 * r, 2.8, 1.2), C.white)).join(''),
    ),
  ]),
  a('j4-wavy-flag', 'Waving flag', 'american flag waving usa', [
    p(wavyBand(20, 80), C.white, EDGED),
    ...times(7, (i) => p(wavyBand(20 + 9.23 * i, 20 + 9.23 * i + 4.6), C.red)),
    p(wavyBand(20, 50, 8, 44), C.navy),
    ...points('16 30, 28 30, 38 30, 22 40, 34 40').map(([x, y]) =>
      p(star(5, x, y + wave(x), 3, 1.3), C.white),
    ),
    sp('M8 14 V96', INK, 3),
  ]),
  a('j4-fireworks', 'Fireworks', 'fireworks celebration 4th of july', [
    burst(33, 34, 26, 12, C.red),
    burst(74, 66, 19, 10, C.blue),
    burst(30, 82, 11, 8, C.gold, 2),
  ]),
  a('j4-star', 'Patriotic star', 'star red white blue usa', [
    p(star(5, 50, 54, 48, 20), C.red) +
      p(star(5, 50, 54, 34, 14), C.white) +
      p(star(5, 50, 54, 20, 8), C.navy),
  ]),
  a('j4-hat', 'Top hat', 'uncle sam hat patriotic', [
    p('M26 10 H74 L70 78 H30 Z', C.white, EDGED),
    ...times(4, (i) => {
      const left = 26 + 13.7 * i;
      const right = 32.9 + 13.7 * i;
      const lower = (x: number): number => 50 + (x - 50) * 0.835;
      return p(
        poly([
          [left, 10],
          [right, 10],
          [lower(right), 78],
          [lower(left), 78],
        ]),
        C.red,
      );
    }),
    p('M28.8 56 H71.2 L70 78 H30 Z', C.navy),
    p(star(5, 50, 67.6, 8, 3.4), C.white),
    p(rrect(8, 76, 84, 12, 6), C.navy),
  ]),
  a('j4-rocket', 'Firework rocket', 'rocket firework celebration', [
    turned(30, [
      sp('M50 78 V96', C.brown, 3),
      p('M42 30 H58 V78 H42 Z', C.red),
      p('M42 46 H58 V56 H42 Z', C.white),
      p('M38 31 L50 6 L62 31 Z', C.navy),
      sp('M46 82 L40 92 M54 82 L60 92', C.gold, 3),
    ]),
  ]),
  a('j4-bunting', 'Patriotic bunting', 'bunting fan usa decoration', [
    fan(46, C.red) + fan(36, C.white) + fan(28, C.navy),
    p(
      points('30 20, 39 31, 50 35, 61 31, 70 20')
        .map(([x, y]) => star(5, x, y, 4, 1.8))
        .join(''),
      C.white,
    ),
    sp('M50 12 L17 44 M50 12 L33 54 M50 12 V58 M50 12 L67 54 M50 12 L83 44', INK, 0.8, 'opacity=".25"'),
    p(rrect(2, 6, 96, 8, 4), C.navy),
  ]),
  a('j4-balloons', 'Balloons', 'balloons party red blue', [
    balloon(28, 36, C.red),
    balloon(72, 38, C.blue),
    balloon(50, 26, C.white, EDGED),
  ]),
];
