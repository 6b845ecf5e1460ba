import { a, cut } from '../entries.ts';
import { around, circ, leafAt, p, scallops, smoothClosed, sp, times, turn } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const PLUM = '#7a2e5d';
const TANGERINE = '#ee6c2f';
const MUSTARD = '#f2b134';
const CREAM = '#fdf0d5';

const arch = (r: number, fill: string): string =>
  p(`M${50 - r} 94 V50 A${r} ${r} 0 0 1 ${50 + r} 50 V94 Z`, fill);

const lobed = (r: number, count: number): string =>
  smoothClosed(
    around(count * 6, 50, 50, (angle) => r * (1 + 0.13 * Math.cos(count * angle + Math.PI * (count / 2)))),
  );

export const THE_60S = [
  a('si-arches', 'Retro arches', '60s arches rainbow groovy mod', [
    arch(46, PLUM),
    arch(36, TANGERINE),
    arch(26, MUSTARD),
    arch(16, CREAM),
  ]),
  a('si-flower', 'Mod flower', '60s flower mod groovy', [
    p(
      scallops(
        around(6, 50, 50, () => 27),
        true,
      ),
      TANGERINE,
    ),
    p(
      scallops(
        around(6, 50, 50, () => 17),
        true,
      ),
      MUSTARD,
    ),
    p(circ(50, 50, 11), PLUM),
  ]),
  a('si-target', 'Mod target', '60s mod target circles', [
    ...[PLUM, CREAM, TANGERINE, MUSTARD, PLUM].map((fill, i) => p(circ(50, 50, 46 - 9.4 * i), fill)),
  ]),
  a('si-peace', 'Peace sign', '60s peace hippie love', [
    p(circ(50, 50, 46), MUSTARD),
    sp(
      `${circ(50, 50, 36)} M50 14 V86 M50 50 L24.6 75.4 M50 50 L75.4 75.4`,
      PLUM,
      8,
      'stroke-linecap="butt"',
    ),
  ]),
  a('si-lava', 'Groovy rings', '60s psychedelic rings groovy', [
    ...[PLUM, TANGERINE, MUSTARD, CREAM, TANGERINE].map((fill, i) => p(lobed(41 - 8.4 * i, 5), fill)),
  ]),
  cut(
    a('si-ovals', 'Wallpaper', '60s wallpaper pattern ovals retro', [
      p('M0 0 H100 V100 H0 Z', MUSTARD),
      ...[25, 75]
        .flatMap((x) => [25, 75].map((y) => [x, y] as const))
        .map(([x, y]) =>
          [
            [25, TANGERINE],
            [18, PLUM],
            [11, CREAM],
            [5, TANGERINE],
          ]
            .map(([r, fill]) =>
              p(
                `M${x} ${y - Number(r)} Q${x + Number(r)} ${y - Number(r)} ${x + Number(r)} ${y} Q${x + Number(r)} ${y + Number(r)} ${x} ${y + Number(r)} Q${x - Number(r)} ${y + Number(r)} ${x - Number(r)} ${y} Q${x - Number(r)} ${y - Number(r)} ${x} ${y - Number(r)} Z`,
                String(fill),
              ),
            )
            .join(''),
        ),
    ]),
  ),
  a('si-mushroom', 'Groovy mushroom', '60s mushroom psychedelic hippie', [
    p(
      'M38 50 H62 C60 64 62 80 68 92 C56 97 44 97 32 92 C38 80 40 64 38 50 Z',
      CREAM,
      'stroke="#ecd9b4" stroke-width="1.4"',
    ),
    p('M4 54 C6 24 28 6 50 6 C72 6 94 24 96 54 C80 62 66 56 50 56 C34 56 20 62 4 54 Z', TANGERINE),
    p(circ(50, 24, 9) + circ(25, 38, 7) + circ(74, 38, 7) + circ(50, 46, 4.4), CREAM),
  ]),
  a('si-daisy', 'Smiling daisy', '60s daisy smile happy hippie', [
    sp('M50 60 C48 76 52 86 50 98', C.green, 4),
    leafAt(50, 92, -32, 28, C.leaf) + leafAt(50, 92, 212, 28, C.leaf),
    ...times(9, (i) =>
      p(
        'M50 36 C42 24 42 8 50 4 C58 8 58 24 50 36 Z',
        C.white,
        `stroke="${PLUM}" stroke-width="2" ${turn(40 * i, 50, 38)}`,
      ),
    ),
    p(circ(50, 38, 13), MUSTARD, `stroke="${PLUM}" stroke-width="2"`),
    p(circ(46, 36, 1.7) + circ(54, 36, 1.7), INK),
    sp('M45 41 C47 45 53 45 55 41', INK, 1.8),
  ]),
];
