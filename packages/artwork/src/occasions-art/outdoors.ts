import { a } from '../entries.ts';
import { circ, ellipse, p, rrect, sp, star, times, turned } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const wheel = (x: number, y: number, radius: number): string =>
  sp(
    `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0`,
    INK,
    4,
  ) +
  sp(`M${x - radius} ${y}H${x + radius}M${x} ${y - radius}V${y + radius}`, '#adb5bd', 1.2) +
  p(circ(x, y, 3), INK);

const tyre = (x: number, y: number): string => p(circ(x, y, 10), INK) + p(circ(x, y, 4.5), '#adb5bd');

export const OUTDOORS = [
  a('od-bicycle', 'Bicycle', 'bicycle bike cycling ride', [
    wheel(22, 66, 19) + wheel(78, 66, 19),
    sp('M22 66 L38 36 H68 L48 66 Z M38 36 L48 66 M78 66 L66 26 H78', C.red, 4.6),
    sp('M38 36 L35 27 M27 26 H43', INK, 4.6) + sp('M78 26 C84 26 84 33 79 33', INK, 4),
    p(circ(48, 66, 5), INK) +
      p(rrect(64, 12, 24, 14, 3), '#d9a870') +
      sp('M64 17 H88 M64 22 H88', '#b98050', 1.4),
  ]),
  a('od-trainers', 'Running shoe', 'running shoe trainers sneaker sport run', [
    p(
      'M8 34 C18 42 30 36 36 26 C42 22 48 26 50 32 C58 48 72 52 88 56 C95 58 96 66 95 72 H6 C4 58 5 44 8 34 Z',
      C.blue,
    ),
    p('M8 34 C18 42 30 36 36 26 L40 25 C34 44 20 50 7 47 Z', '#2f6fb5') +
      sp('M50 36 L42 44 M57 43 L50 51 M65 48 L59 56', C.white, 3.4),
    p(rrect(3, 70, 94, 12, 6), C.white, 'stroke="#d5dbe3" stroke-width="1"') +
      p('M6 78 H95 C94 82 92 84 88 84 H12 C8 84 6 82 6 78 Z', C.orange),
  ]),
  a('od-dumbbell', 'Dumbbell', 'dumbbell weights gym strength fitness', [
    turned(-24, [
      p(rrect(26, 45, 48, 10, 3), '#adb5bd'),
      p(rrect(16, 28, 14, 44, 5) + rrect(70, 28, 14, 44, 5), C.navy),
      p(rrect(5, 35, 12, 30, 5) + rrect(83, 35, 12, 30, 5), C.red),
    ]),
  ]),
  a('od-mat', 'Yoga mat', 'yoga mat exercise stretch calm', [
    p('M28 40 H92 C97 40 98 46 98 52 V66 H28 Z', '#9d8bd0') + p('M28 58 H98 V66 H28 Z', '#8371bb'),
    p(circ(26, 53, 20), C.purple) +
      p(circ(26, 53, 14), '#9d8bd0') +
      p(circ(26, 53, 8), C.purple) +
      p(circ(26, 53, 3), C.lilac),
    sp('M60 41 V65', C.yellow, 4) + p(rrect(4, 72, 92, 4, 2), '#5f4a9c', 'opacity=".35"'),
  ]),
  a('od-gloves', 'Boxing glove', 'boxing glove sport fight gym', [
    p('M26 66 C8 50 12 16 44 12 C74 8 90 26 86 46 C84 56 78 62 70 66 Z', C.red),
    p('M28 46 C16 42 16 26 28 26 C40 26 46 36 44 48 Z', '#c22f3c') +
      sp('M56 22 C68 22 76 30 76 40', C.white, 4, 'opacity=".5"'),
    p(rrect(24, 64, 50, 26, 5), C.cream) + p('M24 72 H74 V79 H24 Z', C.red),
  ]),
  a('od-rope', 'Skipping rope', 'skipping rope jump sport playground', [
    sp('M22 34 C0 114 100 114 78 34', C.blue, 4.6),
    turned(-8, [p(rrect(15, 6, 13, 32, 6), C.red), p('M15 18 H28 V23 H15 Z', C.white)], 22, 22),
    turned(8, [p(rrect(72, 6, 13, 32, 6), C.red), p('M72 18 H85 V23 H72 Z', C.white)], 78, 22),
  ]),
  a('od-campfire', 'Campfire', 'campfire fire camping evening', [
    p('M50 6 C58 26 80 36 76 60 C74 74 62 80 50 80 C38 80 26 74 24 60 C22 46 40 36 50 6 Z', '#f4772e'),
    p('M50 32 C54 46 66 50 64 64 C62 74 56 78 50 78 C44 78 38 74 36 64 C35 54 46 48 50 32 Z', C.yellow),
    turned(14, p(rrect(10, 78, 80, 11, 5), '#8a5f42'), 50, 84) +
      turned(-14, p(rrect(10, 78, 80, 11, 5), C.brown), 50, 84),
  ]),
  a('od-camper', 'Camper van', 'camper van road trip car travel', [
    p('M6 72 V36 C6 26 12 20 22 20 H74 C84 20 92 34 95 50 V72 Z', C.cream) +
      p('M5 50 H95 L96 72 H5 Z', C.teal),
    p(rrect(14, 28, 20, 16, 3) + rrect(39, 28, 20, 16, 3), C.sky) +
      p('M64 28 H74 C80 28 84 36 86 44 H64 Z', C.sky),
    tyre(25, 74) + tyre(76, 74) + p(circ(91, 57, 3), C.yellow) + sp('M60 50 V70', '#1b665d', 1.6),
    p(rrect(22, 11, 40, 8, 3), C.orange) + sp('M30 19 V21 M54 19 V21', INK, 2),
  ]),
  a('od-van', 'Delivery van', 'van delivery lorry driver transport', [
    p(rrect(4, 22, 58, 52, 4), C.white, 'stroke="#cfd6e0" stroke-width="1.4"') +
      p('M62 36 H80 L96 54 V74 H62 Z', C.red),
    p('M68 42 H78 L88 54 H68 Z', C.sky) + tyre(24, 76) + tyre(78, 76),
    p(star(5, 33, 45, 13, 5.6), C.red) + p('M4 64 H62 V69 H4 Z', C.red),
  ]),
  a('od-kite', 'Kite', 'kite wind sky play children', [
    p('M50 4 L78 36 L50 74 L22 36 Z', C.yellow) + p('M50 4 L78 36 H50 Z M50 74 L22 36 H50 Z', C.red),
    sp('M50 74 C58 84 40 88 52 97', INK, 1.8) + p('M52 80 L62 77 L60 86 Z M44 87 L35 83 L36 92 Z', C.blue),
  ]),
  a('od-stairs', 'Stairs', 'stairs steps climb up staircase', [
    p('M6 94 V80 H26 V64 H46 V48 H66 V32 H94 V94 Z', C.coral) +
      p('M6 80 H26 V84 H6 Z M26 64 H46 V68 H26 Z M46 48 H66 V52 H46 Z M66 32 H94 V36 H66 Z', C.cream),
    sp('M12 62 L54 26', INK, 3.4) + p('M64 16 L61 33 L49 20 Z', INK),
  ]),
  a('od-telescope', 'Telescope', 'telescope stars night sky astronomy', [
    sp('M50 56 L26 96 M50 56 L74 96 M50 56 V94', C.brown, 5),
    turned(-28, [
      p(rrect(10, 40, 50, 20, 3), C.navy),
      p(rrect(56, 35, 32, 30, 4), C.blue),
      p(rrect(84, 32, 8, 36, 3), C.gold),
      p(rrect(4, 44, 8, 12, 2), C.gold),
    ]),
    ellipse(50, 57, 6, 6, C.gold) +
      times(3, (i) => p(star(4, 12 + 14 * i, 12 + 9 * (i % 2), 5, 1.8), C.gold)).join(''),
  ]),
];
