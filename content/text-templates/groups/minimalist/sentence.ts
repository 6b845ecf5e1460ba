/*
 * Wraps a single sentence into balanced lines and puts it on its paper, with four samples that
 * vary font, size, alignment and ground. The wrap width stays at 720 whatever the size, so larger
 * letters leave fewer words to a line.
 */
import { balanced, type Block, type TextOptions } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, BRICK, SHEET, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Sentence {
  /**
   * May hold its own line break, as the second sample does to keep its two short sentences apart.
   */
  line: string;
  font: string;
  /**
   * Borrowed from the text options, so it accepts exactly the values that type allows. Unset means
   * left.
   */
  align?: TextOptions['align'];
  /**
   * Unset means 86; the samples that set it range from 78 to 98.
   */
  size?: number;
  paper?: Paper;
}

/** One sentence, and nothing else. */
const draw = ({ line, font, align = 'left', size = 86, paper = BARE }: Sentence): Block =>
  onPaper(paper, balanced(line, font, { size, wrap: 720, align, lineHeight: 1.05, color: paper.ink }));

export const sentence = look(draw, [
  [
    'Sentence Serif',
    ['quote', 'home'],
    { line: 'The best room is the one with you in it.', font: 'playfair-400' },
  ],
  [
    'Sentence Sans',
    ['motivation', 'quote'],
    { line: 'Begin badly.\nBegin anyway.', font: 'dm-sans-700', size: 98, paper: BRICK },
  ],
  [
    'Sentence Centre',
    ['love', 'wedding'],
    {
      line: 'You are my favourite place to come home to.',
      font: 'cormorant-italic',
      align: 'center',
      size: 92,
    },
  ],
  [
    'Sentence Long',
    ['thank you', 'text'],
    {
      line: 'Thank you for the flowers, the soup and for not asking how I am.',
      font: 'lato',
      size: 78,
      paper: SHEET,
    },
  ],
]);
