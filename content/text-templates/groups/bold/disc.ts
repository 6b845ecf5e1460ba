/*
 * Runs a word across a disc and puts a small line underneath. The word is fitted to 820 on a disc
 * of 600, so it overhangs by about 110 on either side.
 */
import { type Block, circle, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, RED, YELLOW } from './colours.ts';

interface Disc {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground?: string;
  /**
   * Colours both texts. Parts of them lie off the disc, so the ink has to read against the ground
   * and against whatever is behind the design.
   */
  ink?: string;
}

/** A word that runs across a disc and past its edge. */
function draw({ main, sub, fonts: [face, small], ground = RED, ink = BLACK }: Disc): Block {
  const word = over(circle(600, { fill: ground }), text(main, face, { fit: 820, color: ink }));
  return vstack([word, text(sub, small, { size: 60, track: 100, color: ink })], { gap: 36 });
}

export const disc = look(draw, [
  [
    'Disc Yellow',
    ['summer', 'travel'],
    { main: 'SUNDAY', sub: 'NOTHING PLANNED', fonts: ['archivo-black', 'oswald-700'], ground: YELLOW },
  ],
  [
    'Disc Red',
    ['art', 'title'],
    { main: 'TOKYO', sub: 'EVENING WALKS', fonts: ['anton', 'barlow-condensed-600'] },
  ],
  [
    'Disc Blue',
    ['music', 'party'],
    {
      main: 'DEEP BLUE',
      sub: 'SONGS FOR SWIMMING',
      fonts: ['bebas-neue', 'league-spartan-800'],
      ground: '#6f9bff',
      ink: '#07125c',
    },
  ],
]);
