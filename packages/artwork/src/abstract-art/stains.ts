import { a } from '../entries.ts';
import { along, blob, circ, p, rng, times, type Point } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { brush } from './strokes.ts';

const WIDE = [200, 50] as const;

/** A stroke of many hairs, which part where the brush runs dry. */
function hairs(
  seed: number,
  [left, right]: Point,
  y: number,
  height: number,
  fill: string,
  wetness = 1,
): string {
  const random = rng(seed);
  const reach = right - left;
  return times(15, (i) => {
    const from = left + 0.1 * reach * random() ** 2;
    const to = right - 0.2 * reach * random() ** 2;
    const at = y + (height * (i - 7)) / 15;
    const line = along((t): Point => [from + (to - from) * t, at + 0.012 * reach * Math.sin(3 * t)], 14);
    return brush(seed + i, line, (height / 15) * (wetness + random()), fill);
  }).join('');
}

const circle = (radius: number, from: number, turns: number): Point[] =>
  along((t) => {
    const angle = from + turns * 2 * Math.PI * t;
    return [50 + radius * Math.cos(angle), 50 + radius * Math.sin(angle)];
  }, 70);

export const STAINS = [
  a('st-stroke', 'Brushstroke', 'brush stroke paint headline', hairs(3, [6, 194], 25, 34, C.hot, 2.2), WIDE),
  a('st-dry', 'Dry brushstroke', 'brush stroke dry ink texture', hairs(7, [6, 194], 25, 36, INK), WIDE),
  a(
    'st-underline',
    'Painted underline',
    'brush underline paint gold',
    [
      brush(
        11,
        along((t) => [6 + 184 * t, 20 - 6 * t + 3 * Math.sin(7 * t)], 60),
        9,
        C.gold,
      ),
      brush(
        13,
        along((t) => [40 + 130 * t, 36 - 3 * t], 40),
        6,
        C.gold,
      ),
    ],
    WIDE,
  ),
  a('st-circle', 'Ink circle', 'enso circle zen ink brush', brush(17, circle(36, -1.9, 0.94), 13, INK)),
  a('st-coffee', 'Coffee stain', 'coffee stain ring cup brown', [
    brush(19, circle(38, 0.6, 0.99), 4.6, '#a9744a'),
    brush(23, circle(34, 2, 0.7), 1.6, '#c79a74'),
    p(
      [
        [12, 90, 2.4],
        [20, 94, 1.4],
        [90, 14, 1.8],
      ]
        .map(([x, y, r]) => circ(x!, y!, r!))
        .join(''),
      '#a9744a',
    ),
  ]),
  a('st-blot', 'Watercolour blot', 'watercolour stain blot soft blue', [
    p(blob(29, 50, 50, 42, 4.4, 16), C.sky, 'opacity=".6"'),
    p(blob(31, 47, 53, 34, 4.4, 13), C.blue, 'opacity=".3"'),
    p(blob(37, 57, 43, 21, 4, 11), C.blue, 'opacity=".3"'),
  ]),
  a('st-swatches', 'Paint swatches', 'brush swatches colours makeup test', [
    ...[C.deep, C.gold, C.teal, C.navy].map((fill, i) =>
      hairs(41 + 20 * i, [6, 94], 16 + 23 * i, 17, fill, 2.2),
    ),
  ]),
  a('st-cross', 'Painted cross', 'brush cross x no mark', [
    brush(
      53,
      along((t) => [12 + 76 * t, 14 + 74 * t], 34),
      17,
      C.red,
    ),
    brush(
      59,
      along((t) => [88 - 76 * t, 12 + 76 * t], 34),
      17,
      C.red,
    ),
  ]),
];
