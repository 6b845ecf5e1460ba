/*
 * Makes cards for love, thanks and good wishes from hearts, flowers and a plain ring. Where the
 * words stand inside the picture, its shape must leave them room and its colour must carry them;
 * where hearts hang or flowers stand, the words take the height left over. The heart patterns
 * choose size and colour from an index, so the number and order of entries shape the result.
 * PETALS serves one meadow, and the others bring their own colours.
 */
import { type Block, circle, gap, heart, hstack, line, over, scatter, vstack } from '../../dsl/index.ts';
import { centredAt, ringOf } from '../../drawings/around.ts';
import { hanging, standing, within } from './card.ts';
import { meadow } from '../../drawings/plants.ts';

/**
 * Both heart patterns pick from this list with index % 3, so a colour added here would go unused
 * until that divisor changes too.
 */
const HEARTS = ['#d1495b', '#f3a6b4', '#b02a4a'];

/** A large heart with room for words. */
const bigHeart = (fill: string): Block => over(gap(920, 900), heart(900, { fill }));

export const withHearts = within([
  [
    'Valentine Heart',
    ['valentine', 'love'],
    {
      picture: () => bigHeart('#d1344f'),
      main: 'Be my\nValentine',
      sub: 'I brought snacks',
      fonts: ['lobster', 'quicksand-500'],
      ground: '#fbdcdc',
      ink: '#fff6f2',
      accent: '#ffffff',
      size: 150,
    },
  ],
  [
    'Happy Anniversary Heart',
    ['anniversary', 'love'],
    {
      // Ink and ground are the same colour, so the words can be read only where they lie on the
      // pale heart. Larger words that ran past its outline would vanish there.
      picture: () => bigHeart('#f7e3d4'),
      main: 'Happy\nAnniversary',
      sub: 'same time next year?',
      fonts: ['playfair-italic', 'josefin-sans-300'],
      ground: '#7c2440',
      ink: '#7c2440',
      accent: '#7c2440',
      size: 130,
    },
  ],
  [
    'Valentine Ring Of Hearts',
    ['valentine', 'love'],
    {
      // Sizes alternate between 130 and 90. An even count keeps this up where the ring closes:
      // index 15 is small and meets the large index 0, while an odd count would put two large
      // hearts side by side. The room of 430 replaces the 560 that within gives, so that the words
      // stay inside the hearts.
      picture: () => ringOf(900, 16, (index) => heart(index % 2 ? 90 : 130, { fill: HEARTS[index % 3] })),
      top: 'HAPPY',
      main: 'Valentine’s\nDay',
      sub: 'to my favourite',
      fonts: ['pacifico', 'montserrat-600'],
      ground: '#fff4f1',
      ink: '#9c2445',
      accent: '#b02a4a',
      size: 130,
      room: 430,
    },
  ],
  [
    'I Love You Heart',
    ['love', 'valentine'],
    {
      picture: () => bigHeart('#f6c453'),
      main: 'I love\nyou',
      sub: 'more than toast',
      fonts: ['shrikhand', 'nunito-700'],
      ground: '#2a7f77',
      ink: '#7c2440',
      accent: '#7c2440',
      size: 150,
    },
  ],
]);

export const raining = hanging([
  [
    'Valentine Dinner Invitation',
    ['valentine', 'invitation', 'food'],
    {
      // Each heart hangs below an empty gap as high as its drop, and top alignment measures all
      // drops from the card's upper edge. The gap's width of 90 also keeps the columns of small
      // hearts from shrinking to 80. Index 3, for example, drops 500 and gets a heart of 80 in
      // colour 3 % 3 = 0.
      picture: () =>
        hstack(
          [260, 420, 180, 500, 320, 220, 380].map((drop, index) =>
            vstack([gap(90, drop), heart(index % 2 ? 80 : 104, { fill: HEARTS[index % 3] })]),
          ),
          { gap: 34, align: 'top' },
        ),
      top: '14 FEBRUARY',
      main: 'Dinner\nfor two',
      sub: 'candles at eight',
      fonts: ['abril-fatface', 'josefin-sans-300'],
      ground: '#2b1524',
      ink: '#ffe9e4',
      accent: '#f3a6b4',
      size: 200,
    },
  ],
]);

const PETALS = ['#f3a6b4', '#fff3e2', '#f2b84b', '#e2725b'];

export const inMeadows = standing([
  [
    'Mother’s Day Meadow',
    ['mother’s day', 'family'],
    {
      // A meadow 960 wide would leave 20 on each side once centred; the narrower 920 of the next
      // card would leave 40.
      picture: () => meadow(960, [520, 660, 440, 700, 560, 470], PETALS, '#b5651d', '#4f7d56'),
      top: 'HAPPY',
      main: 'Mother’s Day',
      sub: 'I picked these myself',
      fonts: ['pacifico', 'quicksand-500'],
      ground: '#cfe5df',
      ink: '#7a2f43',
      accent: '#2f5f50',
    },
  ],
  [
    'Get Well Soon Flowers',
    ['get well'],
    {
      // Five heights go with three petal colours, so neither list dictates the length of the
      // other.
      picture: () =>
        meadow(920, [480, 620, 540, 660, 450], ['#ffd166', '#ffffff', '#f4978e'], '#9c5a1f', '#3c7a5a'),
      main: 'Get well\nsoon',
      sub: 'the garden asks about you',
      fonts: ['fredoka-600', 'nunito-700'],
      ground: '#8ecae6',
      ink: '#123c56',
      accent: '#123c56',
      size: 230,
    },
  ],
  [
    'Thank You Flowers',
    ['thank you'],
    {
      picture: () =>
        meadow(940, [560, 430, 680, 500, 610], ['#e9724c', '#f6d186', '#f3a6b4'], '#5a2d1a', '#88a97c'),
      main: 'Thank you',
      sub: 'a whole bunch',
      fonts: ['shrikhand', 'dm-sans-700'],
      ground: '#1f4037',
      ink: '#fff3e2',
      accent: '#f6d186',
    },
  ],
  [
    'Happy Easter Meadow',
    ['easter'],
    {
      picture: () =>
        meadow(960, [420, 560, 480, 620, 400, 530], ['#fff7da', '#f7b2c4', '#c9b6e4'], '#e0a12e', '#6a9a58'),
      main: 'Happy Easter',
      sub: 'look under the tulips',
      fonts: ['caprasimo', 'nunito-700'],
      ground: '#d9ecc7',
      ink: '#5b3a80',
      accent: '#5b3a80',
    },
  ],
  [
    'Wedding Meadow Invitation',
    ['wedding', 'invitation'],
    {
      picture: () =>
        meadow(960, [430, 560, 620, 640, 540, 450], ['#ffffff', '#f7d9c4', '#d9a5a0'], '#c9a14a', '#7f9a7a'),
      top: 'THE WEDDING OF',
      main: 'Ella & Noah',
      sub: 'Saturday, 19 June, at three\nin the long grass',
      fonts: ['allura', 'montserrat-400'],
      ground: '#e9efe4',
      ink: '#3e5442',
      accent: '#7c6a3a',
    },
  ],
]);

export const inLines = within([
  [
    'Love Story Circle',
    ['love', 'anniversary'],
    {
      // The circle has no fill, so the words stand on the card's ground and ink must suit that.
      // The heart is centred at 440, half of 880, and at 8 below the top of the circle's box, so
      // it sits on the line and reaches above the box. A new diameter needs a new middle.
      picture: () =>
        scatter(circle(880, { fill: null, stroke: line('#c9a14a', 6) }), [
          centredAt(heart(120, { fill: '#c9a14a' }), 440, 8),
        ]),
      top: 'STILL MY FAVOURITE',
      main: 'Always\n& ever',
      sub: 'since the last bus home',
      fonts: ['sacramento', 'tenor-sans'],
      ground: '#233a3a',
      ink: '#fff6e0',
      accent: '#ecd9a6',
      size: 210,
    },
  ],
]);
