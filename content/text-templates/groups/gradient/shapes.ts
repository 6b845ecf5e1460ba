/*
 * Sets words on a filled shape: a pill, a disc, a dark card and a glowing sign. The text is built
 * first and then laid over the shape. The pill follows its word in both directions, the two cards
 * keep a width of 780 and grow only in height, and the disc has a fixed size, so there the word is
 * fitted instead.
 */
import { type Block, circle, grad, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { AURORA, GREY, ICE, NEON, WHITE } from './colours.ts';

/**
 * Shared by the pill, the disc and the glow, and extended by Card, so a field added here reaches
 * four drawing functions.
 */
interface Word {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  colors: string[];
}

/** White words on a long coloured pill. */
function drawPill({ main, sub, fonts: [face, small], colors }: Word): Block {
  // The size is fixed at 110, so a longer word makes a longer pill rather than smaller letters.
  const word = text(main, face, { size: 110, color: WHITE });
  // Needed twice below: the radius has to be half of the plate's height for the ends to be half
  // circles. A word 86 high gives a plate of 190 and a radius of 95.
  const height = word.height + 104;
  const plate = rect(word.width + 150, height, { gradient: grad(180, ...colors), radius: height / 2 });
  return vstack([over(plate, word), text(sub, small, { size: 46, track: 80, color: GREY })], { gap: 40 });
}

export const pill = look(drawPill, [
  [
    'Pill New Arrival',
    ['new', 'shop'],
    {
      main: 'Just landed',
      sub: 'SPRING COLLECTION',
      fonts: ['poppins-800', 'poppins-300'],
      colors: ['#d8206a', '#7a2be0'],
    },
  ],
  [
    'Pill Free Shipping',
    ['free', 'mail'],
    {
      main: 'Free shipping',
      sub: 'THIS WEEK ONLY',
      fonts: ['baloo-800', 'quicksand-500'],
      colors: ['#0f7f8f', '#2f6fe0'],
    },
  ],
  [
    'Pill Live',
    ['music', 'social'],
    {
      main: 'Live at 8',
      sub: 'BRING QUESTIONS',
      fonts: ['league-spartan-800', 'jost-300'],
      colors: ['#c92a24', '#c2410c'],
    },
  ],
  [
    'Pill Subscribe',
    ['social'],
    {
      main: 'Join us',
      sub: 'ONE LETTER A MONTH',
      fonts: ['righteous', 'work-sans-500'],
      colors: ['#0f7a70', '#267f3a'],
    },
  ],
]);

/** White words on a coloured disc. */
function drawDisc({ main, sub, fonts: [face, small], colors }: Word): Block {
  // Only the main word is held to a width and a size cap; the line below stays at 46 and must be
  // short enough for the disc.
  const words = [
    text(main, face, { fit: 380, color: WHITE, maxSize: 190 }),
    text(sub, small, { size: 46, track: 80, color: WHITE }),
  ];
  return over(circle(600, { gradient: grad(225, ...colors) }), vstack(words, { gap: 34 }));
}

export const disc = look(drawDisc, [
  [
    'Disc Sale',
    ['sale', 'price'],
    {
      main: '−40%',
      sub: 'TODAY',
      fonts: ['montserrat-900', 'montserrat-600'],
      colors: ['#e0304a', '#b01a70'],
    },
  ],
  [
    'Disc Yoga',
    ['wellness', 'sport'],
    {
      main: 'Yoga',
      sub: 'AT SUNRISE',
      fonts: ['sacramento', 'josefin-sans-300'],
      colors: ['#c2563a', '#904e95'],
    },
  ],
  [
    'Disc Hello',
    ['welcome', 'baby'],
    { main: 'Hello', sub: 'LITTLE ONE', fonts: ['pacifico', 'nunito-700'], colors: ['#1e6fd9', '#14808f'] },
  ],
]);

interface Card extends Word {
  /**
   * Left out, it becomes the near-black #16161d; Card Night Sky sets its own dark blue.
   */
  ground?: string;
}

/** Coloured letters on a dark card. */
function drawCard({ main, sub, fonts: [face, small], colors, ground = '#16161d' }: Card): Block {
  const words = vstack(
    [
      text(main, face, { fit: 600, maxSize: 240, gradient: grad(180, ...colors) }),
      text(sub, small, { size: 46, track: 120, color: '#d5d5df' }),
    ],
    { gap: 46 },
  );
  // Widths are settled in advance, 600 for the fitted word and 780 for the card, which leaves 180
  // to spare; only the height is taken from the words.
  return over(rect(780, words.height + 190, { fill: ground, radius: 40 }), words);
}

export const card = look(drawCard, [
  [
    'Card Aurora',
    ['outdoors', 'travel'],
    { main: 'Aurora', sub: 'LOOK UP TONIGHT', fonts: ['raleway-800', 'raleway-300'], colors: AURORA },
  ],
  [
    'Card Night Sky',
    ['baby', 'kids'],
    {
      main: 'Starlight',
      sub: 'SLEEP TIGHT',
      fonts: ['great-vibes', 'josefin-sans-300'],
      colors: ICE,
      ground: '#101a33',
    },
  ],
  [
    'Card Gamer',
    ['kids', 'social'],
    { main: 'GAME OVER', sub: 'DINNER IS READY', fonts: ['audiowide', 'space-mono'], colors: NEON },
  ],
  [
    'Card Steel',
    ['sport', 'business'],
    {
      main: 'IRON CLUB',
      sub: 'OPEN ALL NIGHT',
      fonts: ['staatliches', 'barlow-condensed-600'],
      colors: ['#f0f4f8', '#8e9eab', '#f0f4f8'],
    },
  ],
]);

/** A word with light behind it, on a dark card. */
function drawGlow({ main, sub, fonts: [face, small], colors }: Word): Block {
  // The light is a shadow that is not offset: at distance 0 the blur spreads evenly round the
  // letters, and the angle has no effect. It takes the last stop, so Glow Disco shines in #ff7a5c.
  // An empty colors list would leave it without a colour.
  const shadow = { color: colors.at(-1)!, angle: 0, distance: 0, blur: 46 };
  const words = vstack(
    [
      text(main, face, { fit: 580, maxSize: 260, gradient: grad(180, ...colors), shadow }),
      text(sub, small, { size: 48, track: 120, color: WHITE }),
    ],
    { gap: 56 },
  );
  return over(rect(780, words.height + 220, { fill: '#0d0b1c' }), words);
}

export const glow = look(drawGlow, [
  [
    'Glow Neon',
    ['open', 'drinks'],
    {
      main: 'Open late',
      sub: 'FOLLOW THE LIGHT',
      fonts: ['pacifico', 'quicksand-500'],
      colors: ['#ff7ac0', '#ff5f8f'],
    },
  ],
  [
    'Glow Electric',
    ['music', 'party'],
    {
      main: 'ELECTRIC',
      sub: 'ALL NIGHT LONG',
      fonts: ['righteous', 'audiowide'],
      colors: ['#6fe8ff', '#5d8bff'],
    },
  ],
  [
    'Glow Disco',
    ['party', 'new year'],
    {
      main: 'Disco fever',
      sub: 'DANCE IT OFF',
      fonts: ['shrikhand', 'jost-600'],
      colors: ['#ffd76a', '#ff7a5c'],
    },
  ],
]);
