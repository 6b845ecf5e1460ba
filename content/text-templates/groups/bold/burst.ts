/*
 * Lays two stacked words over a star with many points. Star and main word are both sized from one
 * constant, so they scale together.
 */
import { type Block, burstShape, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, PINK, RED, WHITE, YELLOW } from './colours.ts';

interface Burst {
  top: string;
  main: string;
  fonts: [main: string, small: string];
  ground?: string;
  ink?: string;
}

const ACROSS = 760;

/** A word on a star with many points. */
function draw({ top, main, fonts: [face, small], ground = YELLOW, ink = BLACK }: Burst): Block {
  // The main word is fitted to 760 * 0.62, about 471, which keeps it in the middle of the star and
  // away from the points.
  const words = [
    text(top, small, { size: 66, color: ink }),
    text(main, face, { fit: ACROSS * 0.62, color: ink, maxSize: 260 }),
  ];
  // The star comes first so that the words lie on top of it.
  return over(burstShape(ACROSS, ground), vstack(words, { gap: 24 }));
}

export const burst = look(draw, [
  [
    'Burst Sale',
    ['sale', 'price'],
    { top: 'ONE DAY', main: 'SALE', fonts: ['titan-one', 'poppins-800'], ground: RED, ink: WHITE },
  ],
  ['Burst New', ['new', 'food'], { top: 'NOW EVEN', main: 'CHEESIER', fonts: ['luckiest-guy', 'baloo-800'] }],
  [
    'Burst Hot',
    ['summer', 'sale'],
    { top: 'SUMMER', main: 'DEALS', fonts: ['bungee', 'montserrat-900'], ground: PINK, ink: WHITE },
  ],
]);
