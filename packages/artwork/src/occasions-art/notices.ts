import { a } from '../entries.ts';
import { circ, heart, p, rrect, sp, times, turned } from '../drawing-kit/index.ts';
import { C, GOLDEN, INK } from '../palette.ts';

const stripes = (y: number, fill: string, other: string): string =>
  times(6, (i) => p(`M${8 + 14 * i} ${y} h14 v16 a7 7 0 0 1 -14 0 Z`, i % 2 ? other : fill)).join('');

/** For shops that open, jobs, houses and sales, and for what is sent before a feast. */
export const NOTICES = [
  a('no-ribbon', 'Ribbon cutting', 'grand opening ribbon scissors new shop launch', [
    p('M0 40 H42 L50 48 L42 56 H0 Z', C.red) + p('M100 40 H60 L66 48 L60 56 H100 Z', '#c22c39'),
    sp('M40 84 L62 20 M62 84 L44 20', C.silver, 6),
    ...[34, 68].map((x) => sp(circ(x, 88, 8.4), GOLDEN, 5)),
    p(circ(52, 52, 3), INK),
  ]),
  a('no-shop', 'Little shop', 'grand opening shop store awning open business', [
    p('M12 34 H88 V94 H12 Z', C.cream) + p('M8 12 H92 V26 H8 Z', C.teal) + stripes(24, C.red, C.white),
    p('M20 54 H52 V80 H20 Z', C.sky) + p('M60 54 H80 V94 H60 Z', C.brown) + p(circ(76, 75, 2), C.gold),
    p('M6 92 H94 V97 H6 Z', INK),
  ]),
  a('no-open', 'Open sign', 'grand opening open sign door welcome shop', [
    sp('M20 42 L50 12 L80 42', C.brown, 3) + p(circ(50, 11, 4), INK) + p(rrect(4, 40, 92, 42, 6), C.teal),
    sp(
      'M20 55 a6 6 0 0 1 6 6 v2 a6 6 0 0 1 -12 0 v-2 a6 6 0 0 1 6 -6 M36 70 V55 H42 a4.6 4.6 0 0 1 0 9 H36 M66 55 H56 V70 H66 M56 62 H64 M74 70 V55 L85 70 V55',
      C.white,
      3.6,
    ),
  ]),
  a('no-briefcase', 'Briefcase', 'hiring job work briefcase vacancy business', [
    sp('M36 28 V18 A6 6 0 0 1 42 12 H58 A6 6 0 0 1 64 18 V28', INK, 6),
    p(rrect(4, 28, 92, 60, 9), '#a8623a') +
      p('M4 50 C30 62 70 62 96 50 V56 C70 68 30 68 4 56 Z', '#824a2b') +
      p(rrect(43, 50, 14, 16, 3), C.gold),
  ]),
  a('no-wanted', 'Help wanted', 'hiring job help wanted magnifier search team people', [
    sp('M66 66 L92 92', INK, 9) + p(circ(42, 42, 37), GOLDEN) + p(circ(42, 42, 30), '#e8f4fb'),
    p(circ(42, 34, 10), C.coral) +
      p('M24 62 C24 50 32 46 42 46 C52 46 60 50 60 62 C50 72 34 72 24 62 Z', C.blue),
  ]),
  a('no-chair', 'Free chair', 'hiring job vacancy office chair seat desk', [
    p(rrect(28, 4, 44, 44, 10), C.teal) +
      p(rrect(22, 52, 56, 12, 6), '#1f6f66') +
      sp('M50 64 V82 M50 80 L24 90 M50 80 L76 90 M50 48 V54', INK, 5),
    ...[22, 50, 78].map((x) => p(circ(x, 92, 4.4), INK)),
  ]),
  a('no-badge', 'Name badge', 'hiring job new team name badge staff welcome', [
    sp('M34 5 L46 26 M66 5 L54 26', C.red, 6) +
      p(rrect(18, 26, 64, 70, 7), C.white, `stroke="${C.silver}" stroke-width="2"`) +
      p(rrect(42, 22, 16, 10, 3), INK),
    p(circ(50, 52, 10), C.sand) +
      p('M34 76 C34 66 42 64 50 64 C58 64 66 66 66 76 Z', C.blue) +
      sp('M32 86 H68', C.silver, 4),
  ]),
  a('no-for-sale', 'House sign', 'open house for sale real estate sign post realtor', [
    sp('M14 6 V97 M8 14 H88', C.brown, 6) +
      sp('M32 16 V28 M76 16 V28', INK, 2) +
      p(rrect(24, 28, 60, 46, 4), C.red),
    p('M54 34 L74 50 H68 V66 H40 V50 H34 Z', C.white) + p('M50 54 H58 V66 H50 Z', C.red),
  ]),
  a('no-door', 'Open door', 'open house housewarming welcome door home', [
    p('M18 6 H82 V94 H18 Z', C.brown) +
      p('M25 13 H75 V94 H25 Z', C.yellow) +
      p('M25 13 L58 22 V97 L25 94 Z', C.teal),
    p(circ(52, 60, 2.8), C.gold) +
      p('M31 24 L50 29 V50 L31 48 Z M31 58 L50 60 V84 L31 83 Z', '#1f7f74') +
      p('M8 93 H92 V98 H8 Z', INK),
  ]),
  a('no-mat', 'Door mat', 'welcome open house housewarming mat home', [
    p(rrect(4, 30, 92, 48, 5), '#b98a5a') +
      p(rrect(10, 36, 80, 36, 3), 'none', 'stroke="#7d5733" stroke-width="2.4"') +
      p(heart(50, 58, 0.28), C.red),
    ...times(12, (i) => sp(`M${8 + 7.6 * i} 78 V85 M${8 + 7.6 * i} 30 V23`, '#7d5733', 2)),
    sp('M20 54 H32 M68 54 H80', '#7d5733', 3),
  ]),
  a('no-table', 'Flea market table', 'garage sale yard sale flea market table second hand', [
    p('M18 44 L24 20 H40 L46 44 Z', C.yellow) +
      p(rrect(29, 44, 6, 14, 1), INK) +
      p('M54 34 H74 V58 H54 Z', C.blue) +
      p(circ(64, 46, 6), C.white),
    p('M79 58 C75 46 79 42 81 36 H87 C89 42 93 46 89 58 Z', C.coral) +
      p('M4 58 H96 V66 H4 Z', C.brown) +
      p('M8 66 H92 L88 80 H12 Z', C.cream),
    sp('M14 68 V96 M86 68 V96', C.brown, 5),
  ]),
  a('no-box', 'Box of treasures', 'garage sale yard sale moving box second hand free', [
    p(circ(38, 34, 13), C.red) +
      sp('M30 28 L46 40', C.white, 3) +
      p('M54 10 H68 V52 H54 Z', C.teal) +
      p('M70 18 H80 V52 H70 Z', C.yellow),
    p('M12 48 H88 V94 H12 Z', '#d2a06a') +
      p('M12 48 L2 62 H40 L50 48 Z M88 48 L98 62 H60 L50 48 Z', '#e3b886') +
      sp('M40 80 H60', '#a87642', 4),
  ]),
  a('no-arrow', 'This way', 'garage sale yard sale open house arrow sign post', [
    p(rrect(44, 10, 9, 88, 2), C.brown) +
      turned(
        -5,
        [p('M6 20 H72 L94 39 L72 58 H6 Z', C.orange) + sp('M18 39 H64 M52 28 L65 39 L52 50', C.white, 5)],
        50,
        39,
      ),
  ]),
  a('no-price', 'Bargain tag', 'garage sale yard sale price tag bargain black friday', [
    sp('M22 22 C10 4 32 0 40 8', C.brown, 2.4) +
      p('M10 16 L44 10 L94 60 L56 96 L8 48 Z', C.hot) +
      p(circ(24, 26, 5), C.white),
    sp('M42 68 L64 50', C.white, 4.4) + p(circ(45, 50, 5), C.white) + p(circ(61, 68, 5), C.white),
  ]),
  a('no-calendar', 'Save the date', 'save the date calendar wedding heart day', [
    p(rrect(8, 14, 84, 80, 8), C.white, `stroke="${C.silver}" stroke-width="2"`) +
      p('M8 22 A8 8 0 0 1 16 14 H84 A8 8 0 0 1 92 22 V36 H8 Z', C.coral),
    sp('M30 6 V22 M70 6 V22', INK, 5) +
      times(15, (i) =>
        i === 8 ? '' : p(circ(20 + 15 * (i % 5), 48 + 16 * Math.floor(i / 5), 3), C.silver),
      ).join(''),
    p(heart(65, 67, 0.26), C.red),
  ]),
  a('no-invitation', 'Invitation', 'invitation invite save the date rsvp reply card envelope', [
    p('M6 44 L50 16 L94 44 V94 H6 Z', '#d9a86c') +
      p(rrect(16, 6, 68, 66, 3), C.cream) +
      sp('M28 20 H72 M34 30 H66', GOLDEN, 2.6) +
      p(heart(50, 48, 0.18), C.red),
    p('M6 44 L50 74 L94 44 V94 H6 Z', C.sand) + sp('M6 94 L42 68 M94 94 L58 68', '#d9a86c', 2),
  ]),
  a('no-reply', 'Reply card', 'rsvp reply invitation answer card yes no', [
    turned(-6, [
      p(rrect(8, 18, 84, 62, 4), C.cream, `stroke="${GOLDEN}" stroke-width="2"`) +
        sp('M22 32 H78', GOLDEN, 3),
      ...[48, 64].map(
        (y) =>
          p(rrect(20, y - 5, 10, 10, 2), C.white, `stroke="${INK}" stroke-width="1.8"`) +
          sp(`M38 ${y} H${y === 48 ? 76 : 66}`, C.silver, 3),
      ),
      sp('M21 47 L25 51 L33 40', C.leaf, 3.4),
    ]),
  ]),
  a('no-seal', 'Sealed letter', 'rsvp reply invitation save the date envelope wax seal', [
    p(rrect(4, 20, 92, 62, 5), C.pink) +
      p('M4 24 L50 58 L96 24 A5 5 0 0 0 91 20 H9 A5 5 0 0 0 4 24 Z', '#f593b5'),
    p(circ(50, 56, 13), C.red) + p(heart(50, 59, 0.18), '#ffd6dc'),
  ]),
];
