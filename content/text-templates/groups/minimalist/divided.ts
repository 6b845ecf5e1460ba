/*
 * Places a word and a short list of lines on either side of an upright rule, then puts the row on
 * its paper. Both sides are built first because the length of the rule is taken from their
 * heights.
 */
import { type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, BRICK, LINE, MOSS, SHEET, type Paper } from './colours.ts';
import { onPaper } from './paper.ts';

interface Divided {
  word: string;
  /**
   * Each string becomes its own text block, so the number of entries sets the height of the right
   * side.
   */
  lines: string[];
  fonts: [main: string, small: string];
  paper?: Paper;
}

/** A word, an upright line, and what belongs to it. */
function draw({ word, lines, fonts: [face, small], paper = BARE }: Divided): Block {
  const left = text(word, face, { size: 130, color: paper.ink });
  // Flush left, so every line starts at the same distance from the rule.
  const right = vstack(
    lines.map((line) => text(line, small, { size: 44, color: paper.soft })),
    { gap: 22, align: 'left' },
  );
  // The rule is 50 longer than the taller side: heights of 130 and 180 give 230. Taking the larger
  // of the two keeps it from ending short beside either a big word or a long list.
  return onPaper(
    paper,
    hstack([left, vrule(Math.max(left.height, right.height) + 50, 3, LINE), right], { gap: 46 }),
  );
}

export const divided = look(draw, [
  [
    'Divider Date',
    ['invitation', 'wedding'],
    { word: '14', lines: ['September', 'at noon'], fonts: ['bodoni-500', 'dm-sans-400'] },
  ],
  [
    'Divider Name',
    ['about', 'business'],
    {
      word: 'Ada',
      lines: ['writes', 'other people’s', 'speeches'],
      fonts: ['jost-600', 'jost-300'],
      paper: SHEET,
    },
  ],
  [
    'Divider Serif',
    ['food', 'home'],
    { word: 'Bread', lines: ['flour, water', 'and a day'], fonts: ['playfair-500', 'lora'], paper: BRICK },
  ],
  [
    'Divider Words',
    ['travel', 'quote'],
    { word: 'away', lines: ['back', 'on Monday'], fonts: ['montserrat-600', 'montserrat-400'], paper: MOSS },
  ],
]);
