/*
 * Stacks two widely spaced texts in one font and puts them on the chosen paper, with five samples.
 * The lower text has half the size and half the tracking of the upper one, so the two keep the
 * same proportions.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, NIGHT, SHEET, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Wide {
  /**
   * Nothing here changes the case of the letters, so text meant as capitals must be typed as
   * capitals.
   */
  main: string;
  sub: string;
  font: string;
  /**
   * Unset means 520 for the main text, and so 260 for the lower one; the samples all rely on this.
   */
  track?: number;
  paper?: Paper;
}

/** Small capitals with much room between them. */
const draw = ({ main, sub, font, track = 520, paper = BARE }: Wide): Block =>
  onPaper(
    paper,
    vstack(
      [
        text(main, font, { size: 64, track, color: paper.ink }),
        text(sub, font, { size: 32, track: track * 0.5, color: paper.soft }),
      ],
      { gap: 48 },
    ),
  );

export const wide = look(draw, [
  ['Wide Atelier', ['art', 'shop'], { main: 'ATELIER', sub: 'UP THE BACK STAIRS', font: 'tenor-sans' }],
  ['Wide Quiet', ['wellness', 'quote'], { main: 'QUIET', sub: 'PLEASE, THANK YOU', font: 'jost-300' }],
  ['Wide Nord', ['travel', 'shop'], { main: 'NORTH', sub: 'WOOL & WEATHER', font: 'montserrat-400' }],
  [
    'Wide Studio',
    ['art', 'business'],
    { main: 'STUDIO', sub: 'BY APPOINTMENT', font: 'raleway-300', paper: NIGHT },
  ],
  [
    'Wide Form',
    ['home', 'shop'],
    { main: 'FORM', sub: 'CHAIRS & TABLES', font: 'poppins-300', paper: SHEET },
  ],
]);
