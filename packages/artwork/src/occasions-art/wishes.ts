import { a } from '../entries.ts';
import {
  blossom,
  circ,
  heart,
  leafAt,
  mirrorX,
  p,
  petals,
  rrect,
  sp,
  times,
  turned,
} from '../drawing-kit/index.ts';
import { C, GOLDEN, INK } from '../palette.ts';

/** For parents, for the sick, for those who retire and those who mourn. */
export const WISHES = [
  a('wi-bouquet', 'Bouquet for Mum', "mother's day mothers mum mom flowers bouquet thank you", [
    ...[
      [30, 36, C.hot],
      [50, 22, C.coral],
      [70, 36, C.pink],
      [42, 46, C.white],
      [60, 48, C.lilac],
    ].map(([x, y, fill]) => blossom(+x!, +y!, 15, String(fill), C.yellow)),
    p('M24 52 H76 L58 96 H42 Z', '#e8c9a0') + p('M50 52 H76 L58 96 H50 Z', '#dcb786'),
    p('M40 74 H60 L58 80 H42 Z', C.hot) + p(heart(50, 78, 0.12), C.red),
  ]),
  a('wi-breakfast', 'Breakfast in bed', "mother's day father's day breakfast tray coffee mum dad", [
    p(rrect(6, 66, 88, 8, 4), C.brown) + sp('M16 74 V88 M84 74 V88', C.brown, 5),
    p('M16 40 H40 V56 C40 63 36 66 28 66 C20 66 16 63 16 56 Z', C.coral) +
      sp('M40 45 C48 45 48 57 39 57', C.coral, 4),
    sp('M24 34 C20 28 28 24 24 18 M33 34 C29 28 37 24 33 18', C.silver, 2.4),
    p('M50 66 C50 58 88 58 88 66 Z', C.white) +
      p('M54 60 C56 46 66 50 69 46 C74 50 84 46 85 60 Z', '#d99a4e'),
    sp('M62 53 L65 60 M70 50 V60 M78 53 L75 60', '#b5763a', 2),
  ]),
  a('wi-mum', 'Best mum rosette', "mother's day mothers mum mom award best heart", [
    p('M36 58 L24 96 L38 88 L46 98 L52 62 Z', C.hot) + p('M64 58 L76 96 L62 88 L54 98 L48 62 Z', '#d63f73'),
    petals(14, 50, 38, 36, 15, C.pink) + p(circ(50, 38, 24), C.white) + p(heart(50, 42, 0.4), C.red),
  ]),
  a('wi-tie', "Father's tie", "father's day fathers dad tie shirt", [
    p(
      'M10 8 L50 26 L90 8 L96 34 L66 46 L50 28 L34 46 L4 34 Z',
      C.white,
      `stroke="${C.silver}" stroke-width="2" stroke-linejoin="round"`,
    ),
    p('M41 26 H59 L55 42 H45 Z', '#24507a') + p('M45 42 H55 L64 82 L50 97 L36 82 Z', '#2f6fb5'),
    sp('M42 56 L59 62 M40 68 L62 76 M39 80 L56 87', C.yellow, 3),
  ]),
  a('wi-mug', 'Mug for Dad', "father's day fathers dad mug coffee best", [
    sp('M70 44 C94 42 94 76 68 74', '#24507a', 8),
    p('M14 32 H74 V78 C74 88 68 94 58 94 H30 C20 94 14 88 14 78 Z', '#2f6fb5'),
    p('M26 58 C32 50 40 50 44 56 C48 50 56 50 62 58 C56 66 48 66 44 60 C40 66 32 66 26 58 Z', C.cream),
    sp('M32 24 C26 16 38 12 32 4 M48 24 C42 16 54 12 48 4', C.silver, 3),
  ]),
  a('wi-tools', 'Tool box', "father's day fathers dad tools hammer workshop", [
    turned(-24, [p(rrect(30, 8, 7, 44, 3), C.brown) + p(rrect(20, 4, 28, 13, 3), C.silver)], 34, 40),
    turned(20, [p(rrect(61, 14, 6, 40, 2), C.silver) + p(rrect(58, 4, 12, 20, 5), C.yellow)], 64, 40),
    p(rrect(8, 46, 84, 46, 6), C.red) +
      p('M8 62 H92 V67 H8 Z', '#b02a38') +
      p(rrect(42, 58, 16, 13, 3), C.gold),
  ]),
  a('wi-plaster', 'Sticking plasters', 'get well soon plaster bandage heal sick', [
    ...[45, -45].map((angle) =>
      turned(angle, [
        p(rrect(3, 36, 94, 28, 14), C.sand) + p('M36 36 H64 V64 H36 Z', '#ecc08a'),
        ...times(9, (i) => p(circ(43 + 7 * (i % 3), 43 + 7 * Math.floor(i / 3), 1.6), C.brown)),
      ]),
    ),
  ]),
  a('wi-soup', 'Hot soup', 'get well soon soup bowl sick warm food', [
    sp('M36 34 C28 24 44 20 36 8 M54 34 C46 24 62 20 54 8', C.silver, 3.4),
    p('M4 44 H96 C94 72 76 88 50 88 C24 88 6 72 4 44 Z', C.teal) +
      p('M8 44 C20 37 80 37 92 44 C80 51 20 51 8 44 Z', C.orange),
    p(circ(34, 44, 3), C.leaf) +
      p(circ(52, 42, 3), C.yellow) +
      p(circ(66, 45, 3), C.leaf) +
      p(heart(50, 70, 0.2), C.white),
  ]),
  a('wi-hot-water', 'Hot-water bottle', 'get well soon hot water bottle sick warm rest', [
    p(rrect(41, 4, 18, 20, 4), INK),
    p(
      'M38 20 H62 C62 30 82 30 82 44 V80 C82 90 76 96 66 96 H34 C24 96 18 90 18 80 V44 C18 30 38 30 38 20 Z',
      C.coral,
    ),
    sp('M32 46 V80 M44 46 V80 M56 46 V80 M68 46 V80', '#d8605f', 3) + p(heart(50, 68, 0.34), C.white),
  ]),
  a('wi-deckchair', 'Deckchair', 'retirement retired relax beach chair rest holiday', [
    sp('M18 12 L78 90 M84 56 L26 92', C.brown, 6),
    p('M16 12 L26 4 C40 30 56 58 88 52 L84 62 C52 74 34 44 16 12 Z', C.yellow),
    sp('M28 22 L36 14 M36 36 L46 27 M48 50 L57 40 M62 59 L68 49', C.teal, 5),
  ]),
  a('wi-watch', 'Gold watch', 'retirement retired gold pocket watch years work', [
    sp('M50 16 C50 2 76 2 90 14', GOLDEN, 3) + p(rrect(45, 10, 10, 12, 3), GOLDEN),
    p(circ(50, 58, 38), GOLDEN) + p(circ(50, 58, 30), C.cream),
    ...times(12, (i) => turned(30 * i, [sp('M50 32 V36', INK, i % 3 ? 1.4 : 3)], 50, 58)),
    sp('M50 58 V40 M50 58 L63 65', INK, 3.4) + p(circ(50, 58, 3), C.red),
  ]),
  a('wi-fishing', 'Gone fishing', 'retirement retired fishing rod fish hobby', [
    sp('M8 94 L74 8', C.brown, 4) + sp('M74 8 C80 30 62 46 60 67', C.silver, 1.8) + p(circ(25, 72, 7), INK),
    p('M59 68 C67 56 85 58 89 70 L95 62 V80 L89 72 C85 84 67 84 59 68 Z', C.blue) +
      p(circ(69, 67, 2.2), C.white),
    sp('M44 92 C50 88 56 96 62 92 C68 88 74 96 80 92 C86 88 92 96 96 92', C.sea, 3),
  ]),
  a('wi-lily', 'White lily', 'sympathy condolences funeral memorial lily flower', [
    sp('M50 54 C52 72 48 84 50 97', '#6f8f6a', 4) +
      leafAt(50, 88, -30, 32, '#8aa68a') +
      leafAt(50, 80, 205, 30, '#6f8f6a'),
    mirrorX(
      p('M50 60 C30 58 12 40 8 20 C28 22 44 34 50 60 Z', '#f3f1ea', 'stroke="#cfd3cc" stroke-width="1.2"'),
    ),
    p('M50 62 C34 46 36 20 50 4 C64 20 66 46 50 62 Z', C.white, 'stroke="#cfd3cc" stroke-width="1.2"'),
    sp('M50 52 V26 M50 52 L43 30 M50 52 L57 30', C.gold, 1.8),
  ]),
  a('wi-candle', 'Candle of remembrance', 'sympathy condolences memorial candle remember light', [
    p('M50 4 C58 16 62 22 60 30 A10 10 0 0 1 40 30 C38 22 42 16 50 4 Z', C.yellow) +
      p(circ(50, 30, 5), C.white),
    p(rrect(34, 42, 32, 46, 4), '#f3f1ea') +
      p('M56 42 H62 A4 4 0 0 1 66 46 V84 A4 4 0 0 1 62 88 H56 Z', '#dcd8cc') +
      sp('M50 42 V36', INK, 2),
    p(rrect(20, 86, 60, 8, 4), '#8d99a6'),
    mirrorX(leafAt(24, 88, -64, 26, '#8aa68a')),
  ]),
];
