/*
 * Stacks a balanced sentence, a short bar and a name, flush left, and puts them on the chosen
 * paper. Sentence and name take the ink and soft colours of that paper, while the accent goes to
 * the bar alone, so it can vary without touching how the words read.
 */
import { balanced, type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, CLAY, SAGE, SHEET, SKY, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Signed {
  line: string;
  /**
   * Drawn in the small font with wide spacing, in capitals because the samples are typed that way.
   */
  who: string;
  fonts: [main: string, small: string];
  /**
   * Unset means CLAY, whatever the paper is, so a coloured ground may need its own value.
   */
  accent?: string;
  paper?: Paper;
}

/** A sentence, a short bar, and whose it is. */
const draw = ({ line, who, fonts: [face, small], accent = CLAY, paper = BARE }: Signed): Block =>
  onPaper(
    paper,
    vstack(
      [
        balanced(line, face, { size: 72, wrap: 680, align: 'left', lineHeight: 1.08, color: paper.ink }),
        rule(90, 6, accent),
        text(who, small, { size: 36, track: 140, color: paper.soft }),
      ],
      { gap: [46, 34], align: 'left' },
    ),
  );

/**
 * The gaps in draw are 46 above the bar and 34 below it, so the bar sits closer to the name in
 * each sample.
 */
export const signed = look(draw, [
  [
    'Signed Clay',
    ['quote', 'family'],
    { line: 'Eat first. Everything looks smaller after soup.', who: 'GRANDMA', fonts: ['lora', 'lato-700'] },
  ],
  [
    'Signed Sage',
    ['quote', 'garden'],
    {
      line: 'Nothing in my garden hurries, and still it is all done by June.',
      who: 'A GARDENER',
      fonts: ['cormorant-500', 'josefin-sans-300'],
      accent: SAGE,
    },
  ],
  [
    'Signed Sky',
    ['quote', 'shop'],
    {
      line: 'They fixed my chair and laughed at my jokes.',
      who: 'A CUSTOMER',
      fonts: ['work-sans-500', 'work-sans-500'],
      accent: SKY,
      paper: SHEET,
    },
  ],
]);
