import { a } from '../entries.ts';
import { p, poly, sp, star, times } from '../drawing-kit/index.ts';
import { ANTIQUE_GOLD, C } from '../palette.ts';
import { laurel, wings } from './pens.ts';

const SHIELD = 'M50 4 C63 12 78 16 92 16 V46 C92 72 74 90 50 97 C26 90 8 72 8 46 V16 C22 16 37 12 50 4 Z';
const BUTT = 'stroke-linecap="butt" stroke-linejoin="miter"';

export const SPORT_EL = [
  a('se-laurel', 'Laurel wreath', 'laurel wreath winner victory', laurel(ANTIQUE_GOLD)),
  a('se-crest', 'Team crest', 'crest shield team varsity', [
    p(SHIELD, C.navy),
    sp(SHIELD, C.gold, 3.4, 'transform="translate(7 7) scale(.86)"'),
    p(star(5, 50, 50, 22, 9), C.gold),
  ]),
  a('se-stripes', 'Varsity stripes', 'varsity stripes sport', [
    p('M0 22 H100 V34 H0 Z M0 66 H100 V78 H0 Z', C.navy) + p('M0 44 H100 V56 H0 Z', C.gold),
  ]),
  a('se-chevron', 'Chevron stripes', 'chevron rank stripes sport', [
    ...[C.navy, C.red, C.navy].map((colour, i) =>
      sp(`M10 ${46 + 20 * i} L50 ${16 + 20 * i} L90 ${46 + 20 * i}`, colour, 10, BUTT),
    ),
  ]),
  a(
    'se-speed',
    'Speed stripes',
    'speed lines stripes sport fast',
    [
      ...times(4, (i) => {
        const left = 34 - 6 * i;
        const right = 172 - 14 * i;
        const top = 14 + 20 * i;
        return p(
          poly([
            [left, top],
            [right, top],
            [right - 10, top + 12],
            [left - 10, top + 12],
          ]),
          i % 2 ? C.navy : C.red,
        );
      }),
    ],
    [180, 100],
  ),
  a('se-stars-row', 'Star row', 'stars row varsity champion', [
    p(star(5, 16, 56, 14, 5.6) + star(5, 50, 46, 20, 8) + star(5, 84, 56, 14, 5.6), C.gold),
  ]),
  a('se-pennant', 'Pennant', 'pennant flag team sport', [
    p('M8 18 L96 50 L8 82 Z', C.red),
    p('M8 18 L20 22.4 V77.6 L8 82 Z', C.white, `stroke="${C.red}" stroke-width="2" stroke-linejoin="round"`),
    p(star(5, 42, 51, 13, 5.4), C.white),
  ]),
  a('se-winged', 'Winged star', 'winged star sport emblem', [
    wings(C.navy, '#2c4a72', C.navy),
    p(star(5, 50, 52, 24, 10), C.red, 'stroke="#ffffff" stroke-width="2.4" stroke-linejoin="round"'),
  ]),
];
