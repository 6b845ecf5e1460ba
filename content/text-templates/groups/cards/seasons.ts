/*
 * Draws pumpkins, leaves, candles and a sun from plain shapes and sets them on standing or hanging
 * cards. One pumpkin scales with its width, and a row of them shares a floor as wide as the card.
 * The leaves and the sun are cut by the upper edge and so start beyond it, while the candles sit
 * inside an empty box that fixes the picture's height.
 */
import {
  type Block,
  circle,
  drop,
  gap,
  grad,
  hstack,
  leaf,
  over,
  rect,
  scatter,
  triangle,
  turn,
} from '../../dsl/index.ts';
import { hungHigher, inBox, inTurn, onFloor, strewn } from '../../drawings/around.ts';
import { GLOW } from '../../drawings/night.ts';
import { hanging, RUN_OFF, standing, WIDTH } from './card.ts';

/** A pumpkin with a face. */
function pumpkin(across: number): Block {
  // Each rib is laid over a gap of the full size, so narrow and wide ribs share one box and one
  // middle.
  const rib = (share: number, fill: string) =>
    over(gap(across, across * 0.8), rect(across * share, across * 0.78, { fill, radius: across * 0.36 }));
  const eye = triangle(across * 0.15, across * 0.14, '#2a1636');
  // The widest rib is the starting value and lies lowest; the narrower, lighter ones go on top. In
  // another order the wide rib would hide them.
  const body = [rib(0.66, '#f5912f'), rib(0.34, '#fba94c')].reduce(
    (below, above) => over(below, above),
    rib(1, '#e8791b'),
  );
  // Offsets are shares of the width from the body's corner. At 300, the stem is 30 wide at 135,
  // thus centred, and starts 30 above the body. The eyes keep 0.24 from either side, as 0.61 +
  // 0.15 = 0.76, and the mouth keeps 0.29.
  return scatter(body, [
    [rect(across * 0.1, across * 0.16, { fill: '#5d7a35', radius: 10 }), across * 0.45, -across * 0.1],
    [eye, across * 0.24, across * 0.24],
    [eye, across * 0.61, across * 0.24],
    [turn(triangle(across * 0.42, across * 0.16, '#2a1636'), 180), across * 0.29, across * 0.5],
  ]);
}

/**
 * map also passes the index, which pumpkin ignores; a second parameter added to pumpkin would
 * receive it. Sizes of 300, 430 and 240 overlapping by 20 make a row of 930, within the floor's
 * 1000.
 */
const pumpkins = (sizes: readonly number[], between: number, floor: string): Block =>
  onFloor(WIDTH, hstack(sizes.map(pumpkin), { gap: between, align: 'bottom' }), floor);

export const withPumpkins = standing([
  [
    'Happy Halloween Pumpkins',
    ['halloween', 'party'],
    {
      picture: () => pumpkins([300, 430, 240], -20, '#44265a'),
      main: 'Happy\nHalloween',
      sub: 'knock if you dare',
      fonts: ['creepster', 'special-elite'],
      ground: '#2a1636',
      ink: '#ff9a3c',
      accent: '#ff9a3c',
      size: 260,
    },
  ],
  [
    'Halloween Party Invitation',
    ['halloween', 'party', 'invitation'],
    {
      picture: () => pumpkins([220, 220, 220, 220], 10, '#45296a'),
      main: 'Halloween\nParty',
      sub: '31 October, from dusk\ncome as anything',
      fonts: ['chango', 'nunito-700'],
      ground: '#5a3a80',
      ink: '#ffd9a0',
      accent: '#ffb04d',
      size: 190,
    },
  ],
]);

const AUTUMN = ['#c8553d', '#e09f3e', '#8a5a2b', '#9e2a2b'];
const FALLING = [
  [0.08, 0.3],
  [0.2, 0.72],
  [0.32, 0.28],
  [0.45, 0.66],
  [0.58, 0.24],
  [0.7, 0.7],
  [0.82, 0.34],
  [0.93, 0.74],
] as const;

export const underLeaves = hanging([
  [
    'Happy Thanksgiving Leaves',
    ['thanksgiving', 'invitation'],
    {
      // Each leaf turns 47 degrees further than the one before, from -60 at index 0 to 269 at
      // index 7, so no two of the eight lie alike.
      picture: () =>
        hungHigher(
          strewn(1000, 540, FALLING, (index) =>
            turn(leaf(92, 190, { fill: inTurn(AUTUMN, index) }), index * 47 - 60),
          ),
          RUN_OFF,
        ),
      top: 'HAPPY',
      main: 'Thanksgiving',
      sub: 'dinner is at four\nthere is a chair for you',
      fonts: ['playfair-900', 'lora'],
      ground: '#fbf0dc',
      ink: '#6b2b1c',
      accent: '#a3482a',
    },
  ],
  [
    'Hanukkah Candles Card',
    ['hanukkah'],
    {
      // Index 4, the middle of nine, is 100 higher. Each flame is moved from its candle's middle:
      // half of 400 is 200, so -250 sets a flame 90 high from 205 to 295 above it, just clear of
      // the top. For 300 the same sum gives -200. Change height and dy together.
      picture: () =>
        over(
          gap(1000, 700),
          hstack(
            Array.from({ length: 9 }, (_, index) =>
              over(
                rect(44, index === 4 ? 400 : 300, { fill: '#f3f7ff', radius: 8 }),
                drop(44, 90, { gradient: grad(270, ...GLOW) }),
                { dy: index === 4 ? -250 : -200 },
              ),
            ),
            { gap: 42, align: 'bottom' },
          ),
          { dy: 90 },
        ),
      top: 'EIGHT NIGHTS OF LIGHT',
      main: 'Happy Hanukkah',
      sub: 'and jelly doughnuts',
      fonts: ['dancing-script', 'jost-600'],
      ground: '#1e4a8a',
      ink: '#ffffff',
      accent: '#ffdf8a',
    },
  ],
  [
    'Summer Party Sun',
    ['summer', 'party', 'invitation'],
    {
      // The sun starts 60 above the edge and ends at 480, inside the box of 500 that sets where
      // the words go: (500 + 1400) / 2 - 24 = 926. The offset of 230 centres its width of 540.
      picture: () =>
        inBox(WIDTH, 500, [[circle(540, { gradient: grad(270, '#ffcf5c', '#f2704d') }), 230, -RUN_OFF]]),
      main: 'Summer\nParty',
      sub: 'Saturday, from noon\nbring a towel',
      fonts: ['pacifico', 'dm-sans-700'],
      ground: '#fff0d4',
      ink: '#12616b',
      accent: '#f2704d',
      size: 230,
    },
  ],
]);
