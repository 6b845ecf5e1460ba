/*
 * Sets one word with a coloured dot after it, standing on the baseline like a full stop, and
 * exports five samples. The dot is a drawn circle and not a character, so its shape does not
 * depend on the font.
 */
import { type Block, circle, gap, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, CLAY, NIGHT, SAGE, SAND, SKY, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Point {
  word: string;
  font: string;
  /**
   * Colours the dot alone; the word takes the ink of the paper.
   */
  accent?: string;
  paper?: Paper;
}

/**
 * The dot and the space before it are fractions of this size: 190 gives a gap of 15.2 and a circle
 * value of 30.4. Changing it keeps the proportions.
 */
const SIZE = 190;

/** One word and a full stop in colour. */
const draw = ({ word, font, accent = CLAY, paper = BARE }: Point): Block =>
  onPaper(
    paper,
    hstack(
      [
        text(word, font, { size: SIZE, color: paper.ink }),
        gap(SIZE * 0.08),
        circle(SIZE * 0.16, { fill: accent }),
      ],
      { align: 'baseline' },
    ),
  );

export const point = look(draw, [
  ['Point Hello', ['welcome'], { word: 'Hello', font: 'dm-sans-700' }],
  ['Point Enough', ['wellness', 'quote'], { word: 'Enough', font: 'cormorant-500', accent: SAGE }],
  ['Point Yes', ['wedding', 'love'], { word: 'Yes', font: 'bodoni-500', accent: SAND }],
  ['Point Calm', ['wellness'], { word: 'calm', font: 'quicksand-500', accent: SKY }],
  [
    'Point Now',
    ['motivation', 'open'],
    { word: 'Now', font: 'league-spartan-800', accent: '#e58a63', paper: NIGHT },
  ],
]);
