import { a } from '../entries.ts';
import { circ, p, r1, rng, rrect, sp, star, times, turn, turned } from '../drawing-kit/index.ts';
import { HOLIDAY as C, INK } from '../palette.ts';
import { burst } from './drawing.ts';

const flute = (x: number, tilt: number): string =>
  turned(
    tilt,
    [
      sp(`M${x} 58 V88 M${x - 11} 89 H${x + 11}`, '#adb5bd', 2.4),
      p(
        `M${x - 12} 18 H${x + 12} C${x + 12} 42 ${x + 8} 58 ${x} 58 C${x - 8} 58 ${x - 12} 42 ${x - 12} 18 Z`,
        '#e7eef5',
        'stroke="#adb5bd" stroke-width="1.6"',
      ),
      p(
        `M${x - 10.6} 29 H${x + 10.6} C${x + 9.6} 46 ${x + 6.4} 56 ${x} 56 C${x - 6.4} 56 ${x - 9.6} 46 ${x - 10.6} 29 Z`,
        C.gold,
      ),
      p(circ(x - 3, 44, 1.4) + circ(x + 3, 37, 1.6) + circ(x, 50, 1.2), '#fff3c9'),
    ],
    x,
    90,
  );

/** Confetti in rows that a hand has shaken. */
function confetti(): string[] {
  const random = rng(83);
  const discs = [C.gold, C.hot, C.blue, C.lightGreen];
  const strips = [C.purple, C.gold, C.hot, C.sky];
  return times(24, (i) => {
    const x = 8 + 16.8 * (i % 6) + 12 * (random() - 0.5);
    const y = 10 + 26 * Math.floor(i / 6) + 14 * (random() - 0.5);
    if (i % 3 === 0) return p(circ(Math.max(5, x), y, 4.4), discs[i % 4]!);
    const inside = Math.min(92, x);
    const strip = `M${r1(inside - 6)} ${r1(y - 2.5)} h12 v5 h-12 Z`;
    return p(strip, strips[i % 4]!, turn((47 * i) % 180, inside, y));
  });
}

const tiles = times(7, (r) =>
  times(7, (c) => {
    const x = 21.5 + 9.5 * c;
    const y = 26 + 9.5 * r;
    if (Math.hypot(x - 50, y - 54) >= 36) return '';
    const fill = (7 * r + c) % 5 === 0 ? C.white : (r + c) % 2 ? '#ced4da' : '#e9ecef';
    return p(`M${r1(x - 3.8)} ${r1(y - 3.8)} h7.6 v7.6 h-7.6 Z`, fill);
  }).join(''),
).join('');

const PIECES = [
  [52, 28, C.yellow],
  [70, 20, C.blue],
  [80, 40, C.hot],
  [64, 46, C.lightGreen],
  [86, 62, C.purple],
  [44, 14, C.orange],
  [90, 20, C.yellow],
  [74, 76, C.orange],
] as const;

export const NEW_YEAR = [
  a('ny-glasses', 'Champagne toast', 'champagne glasses cheers new year', [
    flute(29, 7),
    flute(71, -7),
    burst(50, 13, 9, 8, C.gold, 1.8),
  ]),
  a('ny-bottle', 'Champagne bottle', 'champagne bottle pop celebration', [
    turned(
      25,
      [
        p(
          'M44 12 H56 V34 C56 42 66 46 66 58 V92 A4 4 0 0 1 62 96 H38 A4 4 0 0 1 34 92 V58 C34 46 44 42 44 34 Z',
          '#2d6a4f',
        ),
        p('M43 6 H57 V28 L50 33 L43 28 Z', C.gold),
        p(rrect(34, 60, 32, 22, 1), C.cream) + p(star(5, 50, 71, 6, 2.6), C.gold),
      ],
      50,
      60,
    ),
    p(circ(62, 8, 3) + circ(84, 8, 3.4) + circ(92, 22, 2.4) + circ(88, 34, 1.8) + circ(52, 16, 2), C.gold),
  ]),
  a('ny-fireworks', 'Gold fireworks', 'fireworks gold new year', [
    burst(50, 50, 40, 16, C.gold, 2.4),
    burst(50, 50, 16, 8, C.hot, 2),
  ]),
  a('ny-party-hat', 'Party hat', 'party hat celebration birthday', [
    p('M50 10 L80 88 H20 Z', C.purple),
    p('M42.3 30 L57.7 30 L62.3 42 L37.7 42 Z M33 54 L67 54 L71.6 66 L28.4 66 Z', C.yellow),
    p(rrect(14, 84, 72, 9, 4.5), C.hot) + p(circ(50, 11, 8), C.hot),
  ]),
  a('ny-clock', 'Midnight clock', 'clock midnight countdown new year', [
    p(circ(50, 50, 46), C.gold) + p(circ(50, 50, 39), C.cream),
    ...times(12, (i) => sp('M50 16 V22', INK, i % 3 ? 1.6 : 3, turn(30 * i))),
    sp('M50 50 V25 M50 50 L45 32', INK, 3.4),
    p(circ(50, 50, 3.4), C.red),
  ]),
  a('ny-popper', 'Party popper', 'confetti popper celebration', [
    sp('M48 44 C44 30 58 30 56 18 M62 62 C74 56 76 68 88 76', C.blue, 2.4),
    p('M8 94 L30 46 L56 72 Z', C.hot),
    sp('M24 60 L42 78 M16 77 L25 86', C.yellow, 4, 'stroke-linecap="butt"'),
    ...PIECES.map(([x, y, fill], i) =>
      i % 2 ? p(circ(x, y, 3.4), fill) : p(`M${x} ${y} h8 v4 h-8 Z`, fill, turn(40 * i, x, y)),
    ),
  ]),
  a('ny-confetti', 'Confetti', 'confetti party celebration', confetti()),
  a('ny-disco', 'Disco ball', 'disco ball party', [
    sp('M50 2 V14', '#adb5bd', 2),
    p(circ(50, 54, 40), '#adb5bd'),
    tiles,
    p(star(4, 76, 26, 12, 2.6), C.yellow),
  ]),
];
