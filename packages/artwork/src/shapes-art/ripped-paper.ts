import { a } from '../entries.ts';
import { circ, p, poly, rng, sp, times, type Point } from '../drawing-kit/index.ts';
import { C } from '../palette.ts';

const EDGE = '#f7f3ea';

/** A line torn by hand from one side to the other. */
function tear(seed: number, from: Point, to: Point, depth: number, count = 34): Point[] {
  const random = rng(seed);
  const slow = [random() * 6, random() * 6];
  return times(count + 1, (i) => {
    const t = i / count;
    const drift = Math.sin(5 * t + slow[0]!) + 0.6 * Math.sin(13 * t + slow[1]!) + (random() - 0.5) * 1.3;
    const dx = to[0] - from[0];
    const dy = to[1] - from[1];
    const length = Math.hypot(dx, dy);
    return [
      from[0] + dx * t - (dy / length) * drift * depth,
      from[1] + dy * t + (dx / length) * drift * depth,
    ];
  });
}

/** Paper between an upper and a lower tear, with the white fibres that a tear leaves below it. */
function strip(seed: number, fill: string, top: number, bottom: number, width: number, depth = 1.7): string {
  const upper = tear(seed, [2, top], [width - 2, top], depth);
  const fibres = tear(seed + 2, [width - 2, bottom], [2, bottom], depth);
  const lower = tear(seed + 3, [width - 2, bottom - 4.5], [2, bottom - 4.5], depth);
  const above = upper.map(([x, y]): Point => [x, y - 2.5]);
  return (
    p(poly([...above, ...fibres]), EDGE, 'stroke="#ddd5c4" stroke-width=".5"') +
    p(poly([...upper, ...lower]), fill)
  );
}

/** A sheet that is whole but for its lower edge. */
function sheet(seed: number, fill: string, printed = ''): string {
  const fibres = tear(seed, [94, 88], [6, 88], 2);
  const lower = tear(seed + 1, [94, 82], [6, 82], 2);
  const corners: Point[] = [
    [6, 5],
    [94, 5],
  ];
  return (
    p(poly([...corners, ...fibres]), EDGE, 'stroke="#ddd5c4" stroke-width=".6"') +
    p(poly([...corners, ...lower]), fill) +
    printed
  );
}

/** A scrap torn all round. */
function scrap(seed: number, fill: string, rx: number, ry: number): string {
  const random = rng(seed);
  const ring = (grow: number): Point[] =>
    times(70, (i) => {
      const angle = (i / 70) * 2 * Math.PI;
      const reach =
        1 + 0.05 * Math.sin(3 * angle + seed) + 0.03 * Math.sin(7 * angle) + (random() - 0.5) * 0.035;
      return [50 + (rx + grow) * reach * Math.cos(angle), 50 + (ry + grow) * reach * Math.sin(angle)];
    });
  return p(poly(ring(3.4)), EDGE, 'stroke="#ddd5c4" stroke-width=".6"') + p(poly(ring(0)), fill);
}

export const RIPPED = [
  a(
    'ri-strip-kraft',
    'Torn kraft strip',
    'ripped torn paper strip kraft brown',
    strip(11, '#c9a06c', 10, 54, 200),
    [200, 62],
  ),
  a(
    'ri-strip-blush',
    'Torn blush strip',
    'ripped torn paper strip pink pastel',
    strip(23, '#f3c6c0', 10, 54, 200),
    [200, 62],
  ),
  a(
    'ri-strip-navy',
    'Torn navy strip',
    'ripped torn paper strip navy dark',
    strip(37, C.navy, 10, 54, 200),
    [200, 62],
  ),
  a('ri-sheet', 'Torn sheet', 'ripped torn paper sheet page parchment', sheet(5, '#efe2c6')),
  a(
    'ri-lined',
    'Torn notebook page',
    'ripped torn paper notebook lined school',
    sheet(
      8,
      C.white,
      [
        sp(times(6, (i) => `M6 ${20 + 10 * i} H94`).join(''), '#a9cbe8', 0.9, 'stroke-linecap="butt"'),
        sp('M22 5 V79', C.coral, 1, 'stroke-linecap="butt"'),
        p([14, 36, 58].map((y) => circ(14, y, 2.8)).join(''), '#d7d2c6'),
      ].join(''),
    ),
  ),
  a(
    'ri-grid',
    'Torn grid paper',
    'ripped torn paper grid graph',
    sheet(
      14,
      '#fbf8ee',
      [
        sp(
          times(10, (i) => `M${14 + 8 * i} 5 V78`).join('') +
            times(9, (i) => `M6 ${13 + 8 * i} H94`).join(''),
          '#cfdccb',
          0.7,
          'stroke-linecap="butt"',
        ),
      ].join(''),
    ),
  ),
  a('ri-scrap', 'Paper scrap', 'ripped torn paper scrap piece', scrap(3, '#e7d9bd', 42, 32)),
  a('ri-scrap-green', 'Green scrap', 'ripped torn paper scrap green', scrap(9, '#9db59a', 36, 40)),
];
