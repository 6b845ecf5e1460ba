import { a } from '../entries.ts';
import { times, type Point } from '../drawing-kit/index.ts';
import { below, besides, blades, offshoot, oval, round, scroll, type Stroke } from './scrolls.ts';

/** A blade with thorns that leave it, each so broad, at a share of its way and so many degrees aside. */
const thorny = (
  line: readonly Point[],
  width: number,
  thorns: readonly (readonly [share: number, aside: number, legs: string, width: number])[],
): Stroke[] => [
  { line, width },
  ...thorns.map(([share, aside, legs, width]) => ({ line: offshoot(line, share, aside, legs), width })),
];

const hook = thorny(scroll([0, 0], -100, '40 3, 50 3.4, 40 9'), 15, [
  [0.16, -40, '30 -2.6', 8],
  [0.36, -34, '32 -2.4', 9],
  [0.56, -30, '26 -2.8', 8],
]);
const ray = [{ line: scroll([20, 0], 50, '22 -5, 26 3'), width: 11 }];
const lobe = thorny(scroll([0, 0], -138, '66 0.9, 52 3.4, 34 4.4'), 15, [
  [0.24, -30, '26 2.6', 8],
  [0.42, -28, '24 2.6', 8],
  [0.1, 40, '50 -0.4, 16 5', 8],
]);
const armlet = thorny(scroll([0, -3], -34, '40 1.8, 40 -1.4, 24 2'), 9, [
  [0.2, 44, '34 -1.6', 6],
  [0.4, -34, '22 2.6', 6],
  [0.56, 34, '26 -2.6', 6],
]);
const arm = thorny(scroll([0, -9], 20, '18 -7, 40 1.6'), 13, [[0.5, 34, '22 -3', 7]]);
const guard = thorny(scroll([0, 0], -160, '40 3.4, 44 3, 34 9'), 12, [
  [0.3, -34, '30 2.4', 8],
  [0.5, -34, '26 2.4', 8],
]);

/** Feathers that spread from the shoulder, the uppermost longest. */
const feathers = times(6, (i) => ({
  line: scroll([2 * i, 6 * i], 14 * i - 84, `${54 - 5 * i} 1.3, ${44 - 4 * i} -0.4`),
  width: 10 - 0.6 * i,
}));

export const TRIBALS = [
  a('tr-swirl', 'Tribal swirl', 'tribal tattoo swirl', blades(hook)),
  a(
    'tr-sun',
    'Tribal sun',
    'tribal sun tattoo',
    blades([...round(8, ray), ...round(3, [{ line: oval(13, 13, 0, 170), width: 8 }])]),
  ),
  a('tr-heart', 'Tribal heart', 'tribal heart tattoo', blades(besides(lobe))),
  a(
    'tr-flame',
    'Tribal flame',
    'tribal flame fire tattoo',
    blades([
      { line: scroll([0, 0], -136, '44 3.4, 46 -3, 18 2'), width: 19 },
      ...besides([
        { line: scroll([2, 0], -16, '36 -3.4, 34 2.6'), width: 13 },
        { line: scroll([2, 3], 12, '38 -3.6, 22 3'), width: 8 },
      ]),
    ]),
  ),
  a(
    'tr-band',
    'Tribal band',
    'tribal armband tattoo border',
    blades(besides(below(armlet)), [182, 44]),
    [182, 44],
  ),
  a(
    'tr-wing',
    'Tribal wing',
    'tribal wing tattoo',
    blades([...feathers, { line: scroll([4, 2], 150, '26 -5, 26 -9'), width: 9 }]),
  ),
  a('tr-star', 'Tribal star', 'tribal star tattoo', blades(round(5, arm))),
  a(
    'tr-spiral-pair',
    'Tribal scroll',
    'tribal scroll mirror tattoo',
    blades([...besides(guard), { line: scroll([0, 22], -90, '100 0'), width: 9 }]),
  ),
];
