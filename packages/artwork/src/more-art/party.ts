import { a } from '../entries.ts';
import { circ, group, p, points, rrect, sp, star, times, turned } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { balloon, SHINE, sprinkles } from './drawing.ts';

const CANDLES = [
  [30, C.sea],
  [50, C.yellow],
  [70, C.mint],
] as const;

const mirrors = times(7, (j) =>
  times(7, (i) => {
    const x = 23 + 9 * i;
    const y = 29 + 9 * j;
    if (Math.hypot(x - 50, y - 56) >= 36) return '';
    const fill = (i + 2 * j) % 5 === 0 ? C.white : (i + j) % 3 === 0 ? '#c65fb0' : '#e39ad4';
    return p(`M${x - 4} ${y - 4} h8 v8 h-8 Z`, fill);
  }).join(''),
).join('');

const FLAGS = [C.red, C.yellow, C.sea, C.hot, C.mint, C.purple, C.orange];

/** A triangle that hangs from the bunting's string at x. */
function flag(x: number, fill: string): string {
  const string = (at: number): number => 8 + 30 * (1 - ((at - 100) / 96) ** 2) * 0.62;
  return p(
    `M${x - 12} ${string(x - 12).toFixed(1)} L${x + 12} ${string(x + 12).toFixed(1)} L${x} ${(string(x) + 27).toFixed(1)} Z`,
    fill,
  );
}

export const PARTY = [
  a('py-balloon', 'Balloon', 'balloon party birthday', [
    sp('M50 62 C44 72 56 82 50 97', INK, 1.6),
    group('translate(-5 -3.4) scale(1.1)', balloon(50, 34, C.red)),
  ]),
  a('py-balloons', 'Balloon bunch', 'balloons party birthday celebration', [
    sp('M26 64 C30 78 42 84 50 97 M74 64 C70 78 58 84 50 97 M50 54 V97', INK, 1.4),
    balloon(26, 38, C.sea) + balloon(74, 38, C.yellow) + balloon(50, 29, C.hot),
  ]),
  a('py-hat', 'Party hat', 'party hat birthday cone', [
    turned(14, [
      p('M50 12 L78 88 C62 95 38 95 22 88 Z', C.sea),
      p(
        circ(48, 38, 4.4) +
          circ(57, 55, 4.4) +
          circ(40, 60, 4.4) +
          circ(62, 76, 4.4) +
          circ(47, 79, 4.4) +
          circ(32, 79, 4),
        C.yellow,
      ),
      p(star(9, 50, 11, 11, 6), C.hot),
    ]),
  ]),
  a('py-gift', 'Gift box', 'gift present box birthday christmas', [
    p('M14 46 H86 V93 H14 Z', C.purple),
    p(
      points('26 58, 26 80, 37 69, 63 69, 74 58, 74 80')
        .map(([x, y]) => circ(x, y, 3))
        .join(''),
      C.lilac,
    ),
    p(rrect(8, 33, 84, 16, 3), '#9448d6'),
    p('M43 33 H57 V93 H43 Z', C.yellow),
    p(
      'M50 33 C36 34 20 28 24 15 C30 4 46 14 50 33 C54 14 70 4 76 15 C80 28 64 34 50 33 Z M47 29 C42 20 34 14 31 18 C29 23 38 28 47 29 Z M53 29 C62 28 71 23 69 18 C66 14 58 20 53 29 Z',
      C.yellow,
      'fill-rule="evenodd"',
    ),
  ]),
  a('py-cake', 'Birthday cake', 'cake birthday candles party', [
    ...CANDLES.map(
      ([x, fill]) =>
        p(rrect(x - 3, 22, 6, 24, 1.5), fill) +
        p(`M${x} 6 C${x + 6} 13 ${x + 4} 20 ${x} 20 C${x - 4} 20 ${x - 6} 13 ${x} 6 Z`, C.orange),
    ),
    p(rrect(12, 44, 76, 44, 6), C.pink),
    p(`M12 50 A6 6 0 0 1 18 44 H82 A6 6 0 0 1 88 50 V58 ${'a6.33 7 0 0 1 -12.67 0 '.repeat(6)}Z`, C.white),
    sprinkles(points('22 76, 36 80, 50 75, 64 80, 78 76'), 7, 2.6, 50, [C.hot, C.sea, C.yellow]),
    p(rrect(4, 86, 92, 8, 4), C.lilac),
  ]),
  a('py-champagne', 'Champagne', 'champagne bottle cheers new year celebration', [
    turned(-20, [
      p(
        'M44 14 H56 V38 C56 46 65 48 65 60 V90 A5 5 0 0 1 60 95 H40 A5 5 0 0 1 35 90 V60 C35 48 44 46 44 38 Z',
        '#2d6a4f',
      ),
      p('M43 8 H57 V32 H43 Z', C.gold) + p('M43 26 H57 V29 H43 Z', '#c98f22'),
      p('M35 64 H65 V82 H35 Z', C.cream),
      sp('M41 56 V60', C.white, 3, SHINE),
    ]),
    p(
      points('16 12, 42 8, 12 30, 50 18, 30 5, 8 20, 56 6')
        .map(([x, y], i) => circ(x, y, 2 + (i % 3) * 0.7))
        .join(''),
      C.gold,
    ),
  ]),
  a('py-popper', 'Party popper', 'party popper confetti celebration', [
    sp('M54 42 C60 32 50 26 58 14 M62 52 C72 44 78 56 92 48', C.hot, 2.5),
    p('M8 94 L34 38 C44 40 60 56 62 66 Z', C.yellow),
    p('M26 56 L46 76 L36 81 L20 68 Z', C.deep),
    p('M34 38 C44 40 60 56 62 66 C52 66 34 48 34 38 Z', C.orange),
    sprinkles(points('40 18, 72 24, 84 34, 80 70, 24 24'), 10, 4, 37, [
      C.hot,
      C.sea,
      C.purple,
      C.mint,
      C.orange,
    ]),
    p(circ(70, 10, 3) + circ(90, 62, 3) + circ(34, 8, 2.6), C.sea),
  ]),
  a('py-disco', 'Disco ball', 'disco ball party dance 70s', [
    sp('M50 2 V18', INK, 2),
    p(circ(50, 56, 40), '#a8459a'),
    mirrors,
    p(star(4, 33, 36, 12, 3), C.white) + p(star(4, 74, 74, 8, 2), C.white),
  ]),
  a('py-horn', 'Party horn', 'party horn blower noise birthday', [
    turned(-25, [
      sp('M46 52 C60 38 94 38 93 57 C92 72 73 70 77 58', C.hot, 7),
      p('M4 48 H12 L48 36 V68 L12 56 H4 Z', C.sea),
      p('M20 45.3 L27 43 V61 L20 58.7 Z M34 40.7 L41 38.3 V65.7 L34 63.3 Z', C.yellow),
    ]),
  ]),
  a(
    'py-bunting',
    'Bunting',
    'bunting garland flags party banner',
    [sp('M4 8 Q100 45.2 196 8', INK, 1.5), ...FLAGS.map((fill, i) => flag(16 + 28 * i, fill))],
    [200, 60],
  ),
];
