/*
 * Draws a heading over lines of handwriting on ruled paper. The text is laid out first, then one
 * rule per line is placed from its base and put behind it.
 */
import { backdrop, type Block, LINE, type Placed, rule, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { CORAL, NAVY, ROSE, TEAL } from './colours.ts';

interface Notebook {
  head: string;
  lines: string[];
  fonts: [head: string, lines: string];
  ink?: string;
  accent?: string;
}

/**
 * Length of the rules; the lines of text are not fitted to it, so they have to be short.
 */
const WIDTH = 640;

/** A page of a lined notebook. */
function draw({ head, lines, fonts: [face, small], ink = NAVY, accent = ROSE }: Notebook): Block {
  const size = 72;
  const lineHeight = 1.5;
  // Must equal the line distance that text uses, so size and lineHeight go into both; a change in
  // only one of them would let the rules drift off the words.
  const pitch = size * LINE * lineHeight;
  const words = text(lines.join('\n'), small, { size, lineHeight, align: 'left', color: ink });
  // Counts up from the last line, which sits on words.base: with three lines the rules lie two
  // pitches, one and none above it, and the extra 22 drops each just under its letters.
  const rules = lines.map((_, index): Placed => [
    rule(WIDTH, 3, '#b9cfe6'),
    0,
    words.base! - (lines.length - 1 - index) * pitch + 22,
  ]);
  const title = text(head, face, { size: 110, color: accent });
  return vstack([title, backdrop(words, rules)], { gap: 52, align: 'left' });
}

export const notebook = look(carded(draw), [
  [
    'Notebook Grocery',
    ['list', 'food'],
    {
      head: 'To buy',
      lines: ['lemons', 'good butter', 'something sweet'],
      fonts: ['caveat-700', 'patrick-hand'],
    },
  ],
  [
    'Notebook Plan',
    ['list', 'wellness'],
    {
      head: 'Sunday plan',
      lines: ['sleep', 'pancakes', 'sleep again'],
      fonts: ['satisfy', 'shadows-into-light'],
      accent: TEAL,
    },
  ],
  [
    'Notebook Words',
    ['school', 'list'],
    {
      head: 'New words',
      lines: ['merci', 'gracias', 'tack så mycket'],
      fonts: ['permanent-marker', 'indie-flower'],
      ground: '#fff9e2',
      accent: CORAL,
    },
  ],
]);
