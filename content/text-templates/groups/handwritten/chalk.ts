/*
 * Draws a framed board with a heading, a short rule and a few lines under it. The three parts are
 * stacked first and framed after, so the board takes its size from the words.
 */
import { type Block, framed, line, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BOARD, CHALK } from './colours.ts';

interface Chalk {
  head: string;
  lines: string[];
  fonts: [head: string, lines: string];
  /**
   * Colours the heading only; the rule and the lines stay in CHALK. Chalk Menu leaves it out and
   * gets #f2c14e.
   */
  accent?: string;
}

/** A board outside a door. */
function draw({ head, lines, fonts: [face, small], accent = '#f2c14e' }: Chalk): Block {
  // The heading is fitted to a width of 600, but the lines are one text of fixed size 72, so a
  // long one is not shrunk.
  const words = [
    text(head, face, { fit: 600, maxSize: 200, color: accent }),
    rule(300, 4, CHALK),
    text(lines.join('\n'), small, { size: 72, lineHeight: 1.15, color: CHALK }),
  ];
  return framed(vstack(words, { gap: 38 }), [66, 70], { fill: BOARD, stroke: line('#8a6b42', 18) });
}

export const chalk = look(draw, [
  [
    'Chalk Menu',
    ['food', 'list'],
    {
      head: 'Today',
      lines: ['pumpkin soup', 'warm bread', 'plum cake'],
      fonts: ['pacifico', 'patrick-hand'],
    },
  ],
  [
    'Chalk Welcome',
    ['welcome', 'wedding'],
    {
      head: 'Welcome',
      lines: ['find a seat,', 'not a side'],
      fonts: ['lobster', 'amatic-700'],
      accent: '#f3b6b0',
    },
  ],
  [
    'Chalk Class',
    ['school'],
    {
      head: 'First day!',
      lines: ['Class 1 B', 'Mrs. Finch'],
      fonts: ['indie-flower', 'shadows-into-light'],
      accent: '#a9dcc3',
    },
  ],
  [
    'Chalk Back To School',
    ['school', 'welcome'],
    {
      head: 'Back to school',
      lines: ['new books', 'old friends'],
      fonts: ['caveat-700', 'patrick-hand'],
      accent: '#ffe08a',
    },
  ],
]);
