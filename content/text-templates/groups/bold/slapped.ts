/*
 * Draws a small word above a large one on a coloured plate and tilts the whole. The table at the
 * end gives look the words, fonts and colours of each sticker, and whatever an entry leaves out
 * falls back to white words on red at -6 degrees.
 */
import { type Block, framed, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, GREEN, ORANGE, RED, WHITE, YELLOW } from './colours.ts';

interface Slapped {
  top: string;
  main: string;
  /**
   * The large word's font comes first, although the small word stands on top.
   */
  fonts: [main: string, small: string];
  ground?: string;
  ink?: string;
  /**
   * The sign sets the direction: 5 in 'Sticker New' leans the other way from the default of -6.
   */
  degrees?: number;
}

/** A sticker that somebody slapped on. */
function draw({ top, main, fonts: [face, small], ground = RED, ink = WHITE, degrees = -6 }: Slapped): Block {
  // Only the main word is fitted to a width. The top one keeps its size of 64, so a long remark
  // makes the sticker wider instead of getting smaller.
  const words = [
    text(top, small, { size: 64, track: 60, color: ink }),
    text(main, face, { fit: 640, color: ink }),
  ];
  // The turn comes last, so that plate and words tilt as one. Turning the words before framing
  // them would leave the plate level.
  return turn(framed(vstack(words, { gap: 26 }), [48, 56], { fill: ground }), degrees);
}

export const slapped = look(draw, [
  ['Sticker Sale', ['sale'], { top: 'WAREHOUSE', main: 'SALE', fonts: ['passion-one-900', 'oswald-700'] }],
  [
    'Sticker New',
    ['new', 'shop'],
    { top: 'BRAND', main: 'NEW', fonts: ['bowlby-one', 'montserrat-900'], ground: BLUE, degrees: 5 },
  ],
  [
    'Sticker Free',
    ['free', 'mail'],
    { top: 'SHIPPING IS', main: 'FREE', fonts: ['luckiest-guy', 'poppins-800'], ground: GREEN, degrees: -8 },
  ],
  [
    'Sticker Hot',
    ['food', 'warning'],
    {
      top: 'CAREFUL, IT’S',
      main: 'HOT!',
      fonts: ['bangers', 'barlow-condensed-600'],
      ground: ORANGE,
      ink: BLACK,
    },
  ],
  [
    'Sticker Sold',
    ['sign', 'home'],
    {
      top: 'SORRY, ALREADY',
      main: 'SOLD',
      fonts: ['alfa-slab-one', 'league-spartan-800'],
      ground: YELLOW,
      ink: BLACK,
      degrees: 6,
    },
  ],
]);
