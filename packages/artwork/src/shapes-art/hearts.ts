import { a } from '../entries.ts';
import { circ, heart, inHeart, p, rng, sp, times, turn } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const WHOLE = heart(50, 55, 1);

const random = rng(7);

export const HEARTS = [
  a('he-outline', 'Outlined heart', 'heart line love minimal', sp(heart(50, 55, 0.96), C.red, 4)),
  a('he-sketched', 'Sketched heart', 'heart hand drawn scribble love', [
    sp('M50 86 C20 64 6 44 12 26 C18 10 42 12 50 32 C56 10 84 6 91 26 C97 48 74 68 49 87', C.hot, 3),
    sp('M53 88 C26 70 9 50 9 32 C10 14 36 10 48 29 C60 8 84 12 88 30 C90 46 74 66 54 84', C.hot, 1.8),
  ]),
  a('he-layered', 'Layered heart', 'heart layers pink love paper thank you', [
    p(WHOLE, '#c9184a'),
    p(heart(50, 54, 0.8), C.hot),
    p(heart(50, 53, 0.6), '#ff8fab'),
    p(heart(50, 52, 0.38), '#ffc2d4'),
  ]),
  a('he-arrow', 'Heart with an arrow', 'heart arrow cupid valentine', [
    p(heart(50, 55, 0.88), C.red),
    sp('M5 78 L30 66 M72 44 L93 33', INK, 3.4),
    p('M97 31 L84 31 L89 41 Z', INK),
    sp('M5 78 L7 68 M11 75 L13 65 M5 78 L14 83 M11 75 L20 80', INK, 2.6),
    sp('M24 34 C27 27 33 24 39 25', C.white, 4, 'opacity=".7"'),
  ]),
  a('he-dots', 'Heart of dots', 'heart dots confetti love', [
    ...times(12, (row) =>
      times(13, (column) => {
        const x = 8 + 7 * column + (row % 2 ? 3.5 : 0);
        const y = 14 + 6.6 * row;
        const size = 1.6 + random() * 1.5;
        return inHeart(x, y)
          ? p(circ(x, y, size), [C.red, C.hot, C.pink, C.coral][(row + column * 3) % 4]!)
          : '';
      }).join(''),
    ),
  ]),
  a('he-pair', 'Two hearts', 'hearts couple wedding together', [
    sp(heart(36, 50, 0.66), C.gold, 3.4, turn(-10, 36, 50)),
    sp(heart(64, 56, 0.66), C.deep, 3.4, turn(10, 64, 56)),
  ]),
  a('he-beat', 'Heartbeat', 'heart beat pulse health', [
    p(WHOLE, C.red),
    sp('M4 54 H30 L38 38 L50 70 L60 46 L65 54 H96', C.white, 4.4),
  ]),
  a('he-one-line', 'One-line heart', 'heart continuous line love elegant', [
    sp(
      'M3 78 C22 82 44 84 58 64 C78 38 76 14 60 18 C52 20 50 30 50 38 C48 26 40 16 30 20 C14 28 28 58 50 78 C60 86 80 82 97 74',
      INK,
      2.4,
    ),
  ]),
];
