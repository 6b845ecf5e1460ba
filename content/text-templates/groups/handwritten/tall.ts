/*
 * Stacks lines that are each fitted to the same width of 620, so a line with few letters comes out
 * taller than a long one.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CORAL, GREEN, INK, TEAL } from './colours.ts';

interface Tall {
  /**
   * Colours go by position: the first and third lines are INK and the second takes the accent, so
   * the words to stress belong second.
   */
  lines: string[];
  font?: string;
  accent?: string;
}

/** Tall thin capitals, each line as wide as the others. */
const draw = ({ lines, font = 'amatic-700', accent = CORAL }: Tall): Block =>
  vstack(
    lines.map((line, index) => text(line, font, { fit: 620, color: index % 2 ? accent : INK })),
    { gap: 34 },
  );

export const tall = look(draw, [
  ['Tall Good Day', ['quote', 'motivation'], { lines: ['TODAY IS A', 'GOOD DAY', 'FOR A GOOD DAY'] }],
  ['Tall Market', ['food', 'garden'], { lines: ['SATURDAY', 'MARKET', 'BRING A BASKET'], accent: GREEN }],
  [
    'Tall Be Kind',
    ['quote', 'kids'],
    { lines: ['BE KIND', 'TO SMALL THINGS', 'AND TALL ONES'], accent: TEAL },
  ],
]);
