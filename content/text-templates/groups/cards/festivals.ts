/*
 * Makes cards for Eid, Ramadan, Diwali and Christmas, mostly by lining up several copies of one
 * drawing in different sizes. Helpers build the repeated parts, a field of sparkles and a row of
 * lanterns, and the cards pass in colours and lengths. Rows that hang are aligned at the top and
 * rows that stand at the bottom, so that they meet the edge or floor they belong to. The layout
 * function then places the finished block and its words.
 */
import { type Block, hstack, scatter, sparkle } from '../../dsl/index.ts';
import { onFloor, strewn } from '../../drawings/around.ts';
import { free, hanging, standing, WIDTH } from './card.ts';
import { clayLamp, crescent, fir, GLOW, lantern, rangoli } from '../../drawings/night.ts';
import { present } from '../../drawings/party.ts';

/**
 * Places are given between 0 and 1 and go to strewn together with the width and height, so they
 * are not pixels.
 */
const STARS = [
  [0.1, 0.2],
  [0.86, 0.12],
  [0.82, 0.42],
  [0.2, 0.62],
  [0.92, 0.7],
  [0.38, 0.1],
] as const;

/**
 * Even indexes get a sparkle of 70 and odd ones 44, so the order of STARS decides which places
 * hold the large ones: the first, third and fifth.
 */
const stars = (height: number, light: string): Block =>
  strewn(1000, height, STARS, (index) => sparkle(index % 2 ? 44 : 70, light));

/**
 * Only the second lantern is larger, however many chains are given. Top alignment starts all
 * chains at one edge, so their lengths alone decide how low each lantern hangs. With widths of
 * 140, 190 and 140 and two gaps of 90, the row would be 650 wide.
 */
const lanterns = (metal: string, chains: readonly number[]): Block =>
  hstack(
    chains.map((chain, index) => lantern(index === 1 ? 190 : 140, chain, metal, GLOW)),
    { gap: 90, align: 'top' },
  );

export const underLanterns = hanging([
  [
    'Eid Mubarak Lanterns',
    ['ramadan', 'eid'],
    {
      picture: () => lanterns('#d9b25a', [150, 300, 90]),
      top: 'EID MUBARAK',
      main: 'Joy to your\nhome',
      sub: 'from our family to yours',
      fonts: ['playfair-italic', 'tenor-sans'],
      ground: '#0f4a43',
      ink: '#fff6dc',
      accent: '#f0cf7c',
      size: 150,
    },
  ],
  [
    'Ramadan Kareem Lanterns',
    ['ramadan', 'invitation'],
    {
      picture: () => lanterns('#c99a3f', [80, 260, 190]),
      top: 'IFTAR AT OUR TABLE',
      main: 'Ramadan\nKareem',
      sub: 'Friday at sunset',
      fonts: ['cinzel-decorative-700', 'lora'],
      ground: '#2b2352',
      ink: '#fbeecb',
      accent: '#f0cf7c',
      size: 150,
    },
  ],
]);

export const underMoons = free([
  [
    'Eid Moon Card',
    ['ramadan', 'eid'],
    {
      // If the moon is 430 wide, 285 on either side centres it in 1000. Its second colour repeats
      // the card's ground, so change both together; the Baby Shower moon follows the same rule.
      picture: () => scatter(stars(520, '#b98a2c'), [[crescent(430, '#b98a2c', '#f8efd9'), 285, 50]]),
      main: 'Eid Mubarak',
      sub: 'sweets are on the table',
      fonts: ['kaushan-script', 'quicksand-500'],
      ground: '#f8efd9',
      ink: '#17544a',
      accent: '#b98a2c',
    },
  ],
  [
    'Baby Shower Moon',
    ['baby', 'invitation'],
    {
      picture: () => scatter(stars(520, '#ffe3a3'), [[crescent(420, '#ffe3a3', '#53679b'), 290, 50]]),
      top: 'BABY SHOWER',
      main: 'Hello, little one',
      sub: 'Sunday at two, for Anna',
      fonts: ['satisfy', 'comfortaa-700'],
      ground: '#53679b',
      ink: '#ffffff',
      accent: '#ffe3a3',
    },
  ],
]);

export const withLamps = standing([
  [
    'Happy Diwali Lamps',
    ['diwali'],
    {
      // The negative gap makes neighbours overlap by 40. If the numbers are widths, they add up to
      // 1090, and four overlaps bring the row to 930, which stays within the 1000 of the floor.
      // Without the overlap it would be wider than the card.
      picture: () =>
        onFloor(
          WIDTH,
          hstack(
            [170, 230, 290, 230, 170].map((across) => clayLamp(across, '#b8442c', '#f0b43c')),
            { gap: -40, align: 'bottom' },
          ),
          '#5c2473',
        ),
      top: 'MAY YOUR YEAR BE BRIGHT',
      main: 'Happy\nDiwali',
      sub: 'light in every window',
      fonts: ['lobster', 'quicksand-500'],
      ground: '#3d1152',
      ink: '#ffe7b0',
      accent: '#f7b84a',
      size: 260,
    },
  ],
]);

export const withRangolis = free([
  [
    'Diwali Rangoli Card',
    ['diwali', 'invitation'],
    {
      picture: () => rangoli(660, ['#e2345c', '#f7a325', '#2a9d8f', '#fff1c9']),
      top: 'LIGHTS, SWEETS, FRIENDS',
      main: 'Diwali at ours',
      sub: 'Saturday from six',
      fonts: ['caprasimo', 'jost-600'],
      ground: '#fff4dc',
      ink: '#7c1d4a',
      accent: '#b0441f',
    },
  ],
]);

export const withFirs = standing([
  [
    'Merry Christmas Firs',
    ['christmas'],
    {
      // Bottom alignment stands the three trees on one line despite their heights, and the gap of
      // -70 lets their branches overlap. If the tallest, 720, sets the height, the words are
      // centred at 680 / 2 + 24 = 364.
      picture: () =>
        hstack(
          [520, 720, 440].map((height) =>
            fir(height, '#2f7a55', ['#e2434f', '#f6c453', '#ffffff'], '#f6c453'),
          ),
          { gap: -70, align: 'bottom' },
        ),
      main: 'Merry\nChristmas',
      sub: 'from our tree to yours',
      fonts: ['lobster', 'nunito-700'],
      ground: '#16324a',
      ink: '#ffffff',
      accent: '#f6c453',
      size: 210,
    },
  ],
  [
    'Christmas Presents Card',
    ['christmas', 'party', 'invitation'],
    {
      // Widths of 260, 380 and 230 with two gaps of 20 would make 910, leaving 45 on each side of
      // the card.
      picture: () =>
        hstack(
          [
            present(260, '#c9353f', '#fff1d0'),
            present(380, '#2f6b4a', '#e9b949'),
            present(230, '#e9b949', '#c9353f'),
          ],
          { gap: 20, align: 'bottom' },
        ),
      top: 'CHRISTMAS PARTY',
      main: 'Come and\nunwrap',
      sub: '20 December, seven o’clock',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#f4e6d4',
      ink: '#8f222c',
      accent: '#2f6b4a',
      size: 190,
    },
  ],
]);
