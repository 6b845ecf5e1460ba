import { a } from '../entries.ts';
import { circ, ellipse, heart, p, sp } from '../kit/index.ts';
import { C, INK } from '../palette.ts';

const HEAD = p(circ(50, 50, 45), '#f2b632') + p(circ(50, 48.5, 43.5), C.yellow);
const CHEEKS =
  ellipse(23, 59, 6, 4, C.coral, 'opacity=".55"') + ellipse(77, 59, 6, 4, C.coral, 'opacity=".55"');
const GRIN = p('M26 56 H74 C72 74 62 82 50 82 C38 82 28 74 26 56 Z', INK);
const TONGUE = p('M36 77 C40 68 60 68 64 77 C60 81 55 82 50 82 C45 82 40 81 36 77 Z', C.hot);

export const FACES = [
  a('face-smile', 'Smile', 'smile happy face emoji', [
    HEAD,
    CHEEKS,
    ellipse(35, 41, 5, 7, INK),
    ellipse(65, 41, 5, 7, INK),
    sp('M31 62 C39 74 61 74 69 62', INK, 5),
  ]),
  a('face-love', 'In love', 'love heart eyes face emoji', [
    HEAD,
    p(heart(33, 41, 0.27) + heart(67, 41, 0.27), C.red),
    GRIN,
    TONGUE,
  ]),
  a('face-laugh', 'Laughing', 'laugh tears joy face emoji', [
    HEAD,
    sp('M25 44 C29 34 39 34 43 44 M57 44 C61 34 71 34 75 44', INK, 5),
    GRIN,
    TONGUE,
    p('M14 50 C6 58 4 68 12 70 C20 71 21 60 14 50 Z M86 50 C94 58 96 68 88 70 C80 71 79 60 86 50 Z', C.sea),
  ]),
  a('face-wink', 'Winking', 'wink tongue cheeky face emoji', [
    HEAD,
    CHEEKS,
    ellipse(35, 41, 5, 7, INK),
    sp('M57 42 C62 35 70 35 75 42', INK, 5),
    p('M48 67 H66 V76 A9 9 0 0 1 48 76 Z', C.hot),
    sp('M30 62 C39 70 61 70 70 61', INK, 5),
  ]),
];
