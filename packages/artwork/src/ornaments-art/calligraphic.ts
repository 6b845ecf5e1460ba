import { a } from '../entries.ts';
import { along, type Point } from '../drawing-kit/index.ts';
import { C } from '../palette.ts';
import { pen } from './pens.ts';
import { below, besides, flourish, offshoot, opposite, oval, scroll } from './scrolls.ts';

const WIDE: Point = [180, 100];
const LOW: Point = [180, 40];

const swash = scroll([0, 0], 24, '56 -0.9, 44 -4.4, 30 -15');
const lobe = scroll([0, 0], -138, '66 0.9, 52 3.4, 34 4.4, 26 15');
const twirl = scroll([0, 0], -30, '70 -1.6, 70 -4, 50 -12');
const scrolled = scroll([0, 0], -66, '34 1.6, 52 5, 30 16');
const underline = scroll([0, 0], 6, '92 -0.24, 14 -8, 12 -26');
const garland = scroll([0, -42], -24, '24 1.6, 26 7, 18 20');
const frond = scroll([0, 0], -84, '56 0.6, 36 5, 26 17');

/** Loops that are largest in the middle of their row. */
const loops = along((t) => {
  const size = 0.3 + 0.7 * Math.sin(Math.PI * t);
  const angle = 10 * Math.PI * t;
  return [14 + 152 * t - 15 * size * Math.sin(angle), 20 + 15 * size * Math.cos(angle)];
}, 220);

export const CALLIGRAPHIC = [
  a(
    'ca-swash',
    'Swash',
    'calligraphy swash flourish',
    flourish(
      opposite([
        { line: swash, width: 6, drop: 2.4 },
        {
          line: offshoot(swash, 0.3, 12, '26 2, 22 9, 12 22'),
          width: 4,
          drop: 1.8,
        },
        {
          line: offshoot(swash, 0.12, -24, '30 -1.5, 20 -9, 12 -22'),
          width: 3.4,
          drop: 1.6,
        },
      ]),
      WIDE,
    ),
    WIDE,
  ),
  a(
    'ca-heart',
    'Flourish heart',
    'calligraphy heart flourish',
    flourish(
      besides([
        { line: lobe, width: 8, drop: 3 },
        {
          line: offshoot(lobe, 0.04, 44, '34 -0.6, 20 -6, 14 -20'),
          width: 4,
          drop: 1.8,
        },
      ]),
      [100, 100],
      C.red,
    ),
  ),
  a(
    'ca-twirl',
    'Twirl',
    'calligraphy twirl swirl',
    flourish([
      { line: twirl, width: 8, drop: 3 },
      {
        line: offshoot(twirl, 0.14, 18, '24 2, 24 8, 14 20'),
        width: 5,
        drop: 2,
      },
      {
        line: offshoot(twirl, 0.34, 22, '20 2, 20 9, 12 22'),
        width: 4.4,
        drop: 1.8,
      },
    ]),
  ),
  a(
    'ca-s',
    'S flourish',
    'calligraphy s scroll',
    flourish(
      opposite([
        { line: scrolled, width: 8, drop: 3 },
        {
          line: offshoot(scrolled, 0.24, -24, '20 -2, 18 -9, 12 -22'),
          width: 4.4,
          drop: 1.9,
        },
      ]),
    ),
  ),
  a(
    'ca-underline',
    'Swash underline',
    'calligraphy underline swash',
    flourish(
      besides([
        { line: underline, width: 5, drop: 2 },
        {
          line: offshoot(underline, 0.1, 10, '40 -0.5, 12 8, 8 28'),
          width: 3.6,
          drop: 1.2,
        },
      ]),
      LOW,
    ),
    LOW,
  ),
  a('ca-loop', 'Looped flourish', 'calligraphy loop flourish', pen(loops, 5), LOW),
  a(
    'ca-frame',
    'Flourish frame',
    'calligraphy oval frame',
    flourish(
      below(
        besides([
          { line: oval(54, 40, -90, 0), width: 2.4 },
          { line: garland, width: 4.4, drop: 1.8 },
          {
            line: offshoot(garland, 0.2, -36, '10 -3, 12 -14, 8 -28'),
            width: 3,
            drop: 1.4,
          },
        ]),
      ),
    ),
  ),
  a(
    'ca-spray',
    'Flourish spray',
    'calligraphy flourish ornament',
    flourish([
      { line: scroll([0, 0], -90, '96 0'), width: 5 },
      ...besides([
        { line: frond, width: 6.4, drop: 2.6 },
        {
          line: scroll([0, 0], -62, '44 0.8, 30 6, 20 19'),
          width: 5.4,
          drop: 2.2,
        },
        {
          line: scroll([0, 0], -26, '30 1, 20 8, 14 22'),
          width: 4.6,
          drop: 2,
        },
      ]),
    ]),
  ),
];
