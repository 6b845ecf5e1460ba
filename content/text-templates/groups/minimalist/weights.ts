/*
 * Sets two words side by side at one size in two fonts, on a shared baseline, and puts them on the
 * chosen paper. The contrast comes from the fonts, and from the colour too if a sample gives an
 * accent.
 */
import { type Block, gap, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, CLAY, MOSS, SEA, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Weights {
  first: string;
  second: string;
  /**
   * The order matches the words: the first font goes to the first word, the second to the second.
   */
  fonts: [first: string, second: string];
  /**
   * Colours the second word. Unset, it takes the ink of the paper, so paper must stand before
   * accent in the parameter list of draw.
   */
  accent?: string;
  paper?: Paper;
}

/**
 * Also sets the space between the words, 124 * 0.26 = 32.24, which stands in for a typed space and
 * does not vary with the fonts.
 */
const SIZE = 124;

/** Two words of two weights on one line. */
const draw = ({ first, second, fonts, paper = BARE, accent = paper.ink }: Weights): Block =>
  onPaper(
    paper,
    hstack(
      [
        text(first, fonts[0], { size: SIZE, color: paper.ink }),
        gap(SIZE * 0.26),
        text(second, fonts[1], { size: SIZE, color: accent }),
      ],
      { align: 'baseline' },
    ),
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
  [
    'Two Weights Inter',
    ['business', 'title'],
    { first: 'less', second: 'noise', fonts: ['inter-400', 'inter-700'], paper: SEA },
  ],
  [
    'Two Weights Slim',
    ['garden', 'shop'],
    { first: 'green', second: 'room', fonts: ['poppins-300', 'poppins-800'], paper: MOSS },
  ],
]);
