import { a } from '../entries.ts';
import { around, circ, p, rrect, scallops, soft, sp, times, type Point } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';

const WIDE = [160, 100] as const;

/** Points along the edge of a rectangle, clockwise and about that far apart. */
function edge(x: number, y: number, width: number, height: number, across: number, down: number): Point[] {
  const w = width / across;
  const h = height / down;
  return [
    ...times(across, (i): Point => [x + i * w, y]),
    ...times(down, (i): Point => [x + width, y + i * h]),
    ...times(across, (i): Point => [x + width - i * w, y + height]),
    ...times(down, (i): Point => [x, y + height - i * h]),
  ];
}

export const TEXT_BOXES = [
  a(
    'tb-offset',
    'Box with a shadow',
    'text box shadow bold retro',
    [
      p('M14 16 H154 V94 H14 Z', INK),
      p('M6 6 H146 V84 H6 Z', C.yellow, `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`),
    ],
    WIDE,
  ),
  a(
    'tb-brackets',
    'Corner brackets',
    'text box bracket corners minimal',
    [sp('M6 30 V6 H30 M130 6 H154 V30 M154 70 V94 H130 M30 94 H6 V70', C.deep, 4, 'stroke-linejoin="miter"')],
    WIDE,
  ),
  a(
    'tb-notched',
    'Notched label',
    'text box notched elegant wedding',
    [
      p(
        'M20 5 H140 A14 14 0 0 0 155 20 V80 A14 14 0 0 0 140 95 H20 A14 14 0 0 0 5 80 V20 A14 14 0 0 0 20 5 Z',
        '#e8dccb',
      ),
      sp(
        'M25 12 H135 A16 16 0 0 0 148 25 V75 A16 16 0 0 0 135 88 H25 A16 16 0 0 0 12 75 V25 A16 16 0 0 0 25 12 Z',
        '#a98b63',
        1.3,
      ),
    ],
    WIDE,
  ),
  a(
    'tb-scalloped',
    'Scalloped box',
    'text box scalloped cute pastel',
    [
      p(scallops(edge(10, 10, 140, 80, 14, 8)), C.pink),
      sp(rrect(15, 15, 130, 70, 6), C.white, 1.8, 'stroke-dasharray="0.1 4.6"'),
    ],
    WIDE,
  ),
  a(
    'tb-window',
    'Window',
    'text box window browser retro computer',
    [
      p(rrect(5, 5, 150, 90, 7), C.white, `stroke="${INK}" stroke-width="3"`),
      p(
        'M5 26 V12 A7 7 0 0 1 12 5 H148 A7 7 0 0 1 155 12 V26 Z',
        C.lilac,
        `stroke="${INK}" stroke-width="3"`,
      ),
      ...[C.red, C.yellow, C.leaf].map((fill, i) => p(circ(18 + 12 * i, 15.5, 3.6), fill)),
    ],
    WIDE,
  ),
  a(
    'tb-folder',
    'Folder tab',
    'text box tab folder label',
    [soft('M8 8 H58 L68 22 H152 V92 H8 Z', '#5f8f86', 6), soft('M8 30 H152 V92 H8 Z', '#84b5ab', 6)],
    WIDE,
  ),
  a(
    'tb-coupon',
    'Coupon',
    'text box coupon voucher dashed gift',
    [
      p('M6 6 H154 V38 A12 12 0 0 0 154 62 V94 H6 V62 A12 12 0 0 0 6 38 Z', C.mint),
      sp('M16 14 H144 M16 86 H144 M116 22 V78', C.white, 2, 'stroke-dasharray="5 4" stroke-linecap="butt"'),
    ],
    WIDE,
  ),
  a('tb-arch', 'Arched card', 'text box arch boho wedding', [
    p('M14 96 V46 A36 42 0 0 1 86 46 V96 Z', '#f1d9c7'),
    sp('M20 90 V47 A30 36 0 0 1 80 47 V90 Z', '#b9775a', 1.4),
    p(
      scallops(
        around(8, 50, 22, () => 4),
        true,
      ),
      '#b9775a',
    ),
  ]),
];
