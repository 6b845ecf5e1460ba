import { a } from '../entries.ts';
import { circ, leafAt, mirrorX, p, petals, rrect, sp, times } from '../drawing-kit/index.ts';
import { C, GOLDEN, INK } from '../palette.ts';

const flame = (x: number, y: number, size: number): string =>
  p(
    `M${x} ${y - size} C${x + size * 0.2} ${y - size * 0.6} ${x + size * 0.45} ${y - size * 0.45} ${x + size * 0.4} ${y - size * 0.1} A${size * 0.4} ${size * 0.4} 0 0 1 ${x - size * 0.4} ${y - size * 0.1} C${x - size * 0.45} ${y - size * 0.45} ${x - size * 0.2} ${y - size * 0.6} ${x} ${y - size} Z`,
    C.orange,
  ) + p(circ(x, y - size * 0.06, size * 0.2), C.warm);

/** What is lit and hung up for Diwali, Eid and Hanukkah. */
export const LIGHTS = [
  a('li-diya', 'Diwali lamp', 'diwali deepavali diya lamp light festival', [
    flame(50, 44, 36),
    p('M6 52 H94 C92 78 72 92 50 92 C28 92 8 78 6 52 Z', '#b5482f'),
    p(rrect(3, 47, 94, 10, 5), C.gold),
    ...times(5, (i) => p(circ(22 + 14 * i, 70 + (i % 2) * 5, 3.4), C.yellow)),
  ]),
  a('li-rangoli', 'Rangoli', 'diwali rangoli pattern flower festival', [
    petals(12, 50, 50, 47, 17, C.hot),
    petals(12, 50, 50, 36, 13, C.yellow, 15),
    petals(8, 50, 50, 26, 12, C.teal),
    p(circ(50, 50, 8), C.cream) + p(circ(50, 50, 4), C.red),
  ]),
  a('li-lamps', 'Row of lamps', 'diwali diya lamps lights festival', [
    ...[20, 50, 80].map(
      (x) =>
        flame(x, 50, 22) +
        p(
          `M${x - 16} 54 H${x + 16} C${x + 15} 68 ${x + 8} 74 ${x} 74 C${x - 8} 74 ${x - 15} 68 ${x - 16} 54 Z`,
          '#b5482f',
        ) +
        p(rrect(x - 17, 51, 34, 5, 2.5), C.gold),
    ),
  ]),
  a('li-sparkler', 'Sparkler', 'diwali new year sparkler fireworks light', [
    sp('M24 94 L52 44', C.silver, 3),
    ...times(14, (i) => {
      const angle = (i * Math.PI) / 7;
      const reach = i % 2 ? 26 : 36;
      return sp(
        `M${54 + 8 * Math.cos(angle)} ${40 + 8 * Math.sin(angle)} L${54 + reach * Math.cos(angle)} ${40 + reach * Math.sin(angle)}`,
        i % 2 ? C.gold : C.orange,
        2.6,
      );
    }),
    p(circ(54, 40, 5), C.yellow),
  ]),
  a('li-lantern', 'Eid lantern', 'eid ramadan mubarak lantern fanous lamp', [
    sp('M50 2 V14', GOLDEN, 2.4),
    p('M36 26 L50 12 L64 26 Z M32 26 H68 V32 H32 Z', GOLDEN),
    p('M34 32 H66 L76 56 L64 82 H36 L24 56 Z', '#1f6f66'),
    p('M40 38 H60 L67 56 L59 76 H41 L33 56 Z', C.warm) + flame(50, 66, 20),
    p('M32 82 H68 L64 92 H36 Z', GOLDEN),
  ]),
  a('li-crescent', 'Crescent and star', 'eid ramadan mubarak moon crescent star', [
    p('M62 8 A44 44 0 1 0 92 66 A36 36 0 1 1 62 8 Z', GOLDEN),
    p(
      'M70 26 L74.6 38 L87 38.6 L77.2 46.4 L80.6 58.4 L70 51.4 L59.4 58.4 L62.8 46.4 L53 38.6 L65.4 38 Z',
      C.yellow,
    ),
  ]),
  a('li-mosque', 'Mosque', 'eid ramadan mubarak mosque prayer', [
    mirrorX(p('M8 96 V36 L14 24 L20 36 V96 Z', '#2a7f77') + p('M6 44 H22 V49 H6 Z', GOLDEN)),
    p('M26 56 C26 38 42 34 50 18 C58 34 74 38 74 56 Z', C.teal) + p('M24 56 H76 V96 H24 Z', '#e9f2ee'),
    sp('M50 18 V8', GOLDEN, 2.4) + p(circ(50, 7, 3), GOLDEN),
    p('M42 96 V76 C42 69 46 66 50 62 C54 66 58 69 58 76 V96 Z', '#1f6f66'),
    mirrorX(p('M29 84 V74 A4 4 0 0 1 37 74 V84 Z', '#8cc2b8')),
  ]),
  a('li-dates', 'Bowl of dates', 'eid ramadan iftar dates fruit food', [
    ...[
      [28, 44],
      [44, 38],
      [60, 40],
      [74, 46],
      [36, 48],
      [52, 48],
      [66, 50],
    ].map(
      ([x, y]) =>
        p(`M${x! - 9} ${y} A9 6 0 1 1 ${x! + 9} ${y} A9 6 0 1 1 ${x! - 9} ${y} Z`, '#7a3b1d') +
        sp(`M${x! - 4} ${y! - 2} H${x! + 2}`, '#b87449', 1.6),
    ),
    p('M8 50 H92 C90 74 74 86 50 86 C26 86 10 74 8 50 Z', '#1f6f66') + p('M36 86 H64 V92 H36 Z', GOLDEN),
    sp('M16 62 C30 72 70 72 84 62', GOLDEN, 2.4),
  ]),
  a('li-menorah', 'Menorah', 'hanukkah chanukah menorah candles light', [
    ...times(4, (i) =>
      sp(
        `M${8 + 10.5 * i} 40 V${44 + i} A${42 - 10.5 * i} ${36 - 9 * i} 0 0 0 ${92 - 10.5 * i} ${44 + i} V40`,
        GOLDEN,
        3.4,
      ),
    ),
    sp('M50 32 V92', GOLDEN, 4.4) + p('M30 96 C32 88 40 88 50 88 C60 88 68 88 70 96 Z', GOLDEN),
    ...times(9, (i) => {
      const x = 8 + 10.5 * i;
      const top = i === 4 ? 18 : 26;
      return p(`M${x - 2} ${top} H${x + 2} V${top + 14} H${x - 2} Z`, C.blue) + flame(x, top - 1, 9);
    }),
  ]),
  a('li-dreidel', 'Dreidel', 'hanukkah chanukah dreidel spinning top toy', [
    p(rrect(45, 4, 10, 26, 3), C.brown),
    p('M22 28 H78 V64 L50 96 L22 64 Z', C.blue) + p('M50 28 H78 V64 L50 96 Z', '#3573c4'),
    p('M50 38 L57 50 H43 Z M50 62 L43 50 H57 Z', C.white),
  ]),
  a('li-doughnuts', 'Jelly doughnuts', 'hanukkah chanukah sufganiyot doughnut jelly food', [
    ...[
      [28, 62],
      [72, 62],
      [50, 38],
    ].map(
      ([x, y]) =>
        p(circ(x!, y!, 23), '#d99a4e') + p(circ(x!, y! - 3, 18), '#f3dcb4') + p(circ(x!, y! - 7, 6), C.red),
    ),
    p('M4 84 H96 L88 94 H12 Z', C.sky),
  ]),
  a('li-oil', 'Olive oil', 'hanukkah chanukah oil olive jug', [
    sp('M66 40 C88 38 88 68 68 68', '#7a9a4a', 6),
    p(
      'M40 8 H60 V24 C74 32 76 46 74 60 C72 82 66 92 50 92 C34 92 28 82 26 60 C24 46 26 32 40 24 Z',
      '#a9bf6a',
    ),
    p('M30 54 H70 C70 76 64 86 50 86 C36 86 30 76 30 54 Z', C.yellow) + p(rrect(37, 4, 26, 8, 3), INK),
    leafAt(44, 70, -50, 16, '#5c7a34') + leafAt(46, 72, -10, 16, '#5c7a34'),
  ]),
];
