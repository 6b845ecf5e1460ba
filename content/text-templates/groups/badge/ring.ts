/*
 * Draws a round badge with text running in a band between two circles, a star at each side of the
 * band and a centred word with an optional line under it. The letter size drives the geometry: it
 * sets the inner radius, which in turn sets the inner circle, the star spacing and the room for
 * the main word. The same radii go to lettersRound, so the letters and the circles stay in step.
 */
import { type Block, circle, gap, hstack, line, over, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BROWN, CREAM, GREEN, INK, ORANGE, RED, TEAL } from './colours.ts';
import { lettersRound } from './letters-round.ts';

interface Ring {
  top: string;
  bottom: string;
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string | null;
  /**
   * A larger size widens the band and so shrinks the space for the main word.
   */
  size?: number;
}

const ACROSS = 820;

/** A band of letters between two rings, and a word in the middle. */
function draw({
  top,
  bottom,
  main,
  sub,
  fonts: [face, small],
  ink = INK,
  ground = null,
  size = 62,
}: Ring): Block {
  // Radius of the band's outer limit, kept 22 inside the drawn circle so that letters do not touch
  // its stroke. Here it is 410 - 22 = 388.
  const outer = ACROSS / 2 - 22;
  // The band is 1.75 letter sizes deep, which leaves space above and below the letters. At size 62
  // the inner radius is 388 - 108.5 = 279.5; at size 74 it is 258.5.
  const inner = outer - size * 1.75;
  const rings = over(
    circle(ACROSS, { fill: ground, stroke: line(ink, 8) }),
    circle(inner * 2, { fill: null, stroke: line(ink, 3) }),
  );
  const badge = lettersRound(rings, { top, bottom, font: small, size, ink, outer, inner });
  const mark = star(34, ink);
  // Puts the star centres in the middle of the band. At size 62 the gap is 388 + 279.5 - 34 =
  // 633.5, and a star 34 wide brings the centres 667.5 apart, which is 333.75 from the middle,
  // halfway between both radii.
  const ends = hstack([mark, gap(outer + inner - 34), mark]);
  // The main word may take 1.7 inner radii of the 2 available, about 475 at size 62, so it stays
  // off the inner circle. Without sub, the second entry is undefined instead of a text block.
  const words = [
    text(main, face, { fit: inner * 1.7, color: ink, maxSize: 230 }),
    sub && text(sub, small, { size: 46, track: 140, color: ink }),
  ];
  return over(over(badge, ends), vstack(words, { gap: 28 }));
}

export const ring = look(draw, [
  [
    'Ring Coffee',
    ['coffee', 'shop'],
    {
      top: 'SLOWLY ROASTED',
      main: 'Coffee',
      bottom: 'SINCE SUNRISE',
      fonts: ['lobster', 'montserrat-600'],
      ink: BROWN,
    },
  ],
  [
    'Ring Adventure',
    ['outdoors', 'travel'],
    {
      top: 'FOLLOW THE RIVER',
      main: 'Adventure',
      sub: 'CLUB',
      bottom: 'TENTS & TRAILS',
      fonts: ['kaushan-script', 'bebas-neue'],
      ink: GREEN,
      size: 74,
    },
  ],
  [
    'Ring Bakery',
    ['bakery', 'food', 'shop'],
    {
      top: 'BAKED AT DAWN',
      main: 'Bakery',
      sub: 'EVERY DAY',
      bottom: 'FLOUR AND SALT',
      fonts: ['playfair-900', 'josefin-sans-300'],
      ink: '#8a3b1f',
      ground: CREAM,
    },
  ],
  [
    'Ring Barber',
    ['beauty', 'shop'],
    {
      top: 'CLEAN SHAVES',
      main: 'BARBER',
      sub: 'WALK RIGHT IN',
      bottom: 'SHARP CUTS',
      fonts: ['rye', 'oswald-400'],
      ink: INK,
    },
  ],
  [
    'Ring Brewing',
    ['drinks', 'quality'],
    {
      top: 'SMALL BATCHES',
      main: 'BREWERY',
      sub: 'ON TAP TODAY',
      bottom: 'HOPS & PATIENCE',
      fonts: ['alfa-slab-one', 'barlow-condensed-600'],
      ink: '#8f5a12',
      size: 70,
    },
  ],
  [
    'Ring Yoga',
    ['wellness', 'sport'],
    {
      top: 'MOVE SLOWLY',
      main: 'Breathe',
      bottom: 'REST DEEPLY',
      fonts: ['sacramento', 'jost-300'],
      ink: TEAL,
    },
  ],
  [
    'Ring Garage',
    ['business', 'shop', 'car'],
    {
      top: 'TUNED & OILED',
      main: 'GARAGE',
      sub: 'OPEN SATURDAYS',
      bottom: 'OLD CARS WELCOME',
      fonts: ['bungee', 'league-spartan-800'],
      ink: RED,
      size: 56,
    },
  ],
  [
    'Ring Skate',
    ['sport', 'kids'],
    {
      top: 'FALL, LAUGH',
      main: 'Skate',
      bottom: 'ROLL AGAIN',
      fonts: ['permanent-marker', 'archivo-black'],
      ink: ORANGE,
    },
  ],
]);
