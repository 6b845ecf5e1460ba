import { type Block, gap, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK } from './colours.ts';

interface Weights {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  accent?: string;
}

const SIZE = 124;

/** Two words of two weights on one line. */
const draw = ({ first, second, fonts, accent = INK }: Weights): Block =>
  hstack(
    [
      text(first, fonts[0], { size: SIZE, color: INK }),
      gap(SIZE * 0.26),
      text(second, fonts[1], { size: SIZE, color: accent }),
    ],
    { align: 'baseline' },
  );

export const weights = look(draw, [
  [
    'Two Weights Good',
    ['food', 'drinks'],
    { first: 'good', second: 'taste', fonts: ['raleway-300', 'raleway-800'] },
  ],
  [
    'Two Weights Home',
    ['welcome home', 'home', 'welcome'],
    { first: 'home', second: 'again', fonts: ['josefin-sans-300', 'league-spartan-800'], accent: CLAY },
  ],
  [
    'Two Weights Serif',
    ['wedding', 'love'],
    { first: 'always', second: 'you', fonts: ['cormorant-italic', 'playfair-900'] },
  ],
]);
