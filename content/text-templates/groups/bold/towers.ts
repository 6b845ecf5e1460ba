/*
 * Puts a few very tall words next to each other on one coloured ground. The colours alternate from
 * word to word, and the frame is filled after the row is built, so the ground fits whatever the
 * words need.
 */
import { type Block, framed, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, LIME, RED, WHITE, YELLOW } from './colours.ts';

interface Towers {
  words: string[];
  font: string;
  ground: string;
  /**
   * A pair, because draw picks by remainder.
   */
  colors: [first: string, second: string];
}

/** Tall narrow words side by side, in two colours. */
function draw({ words, font, ground, colors }: Towers): Block {
  // Words 0 and 1 take the first and second colour, and a third would start again with the first,
  // as 2 % 2 is 0. The size is fixed, so longer words widen the row.
  const towers = words.map((word, index) => text(word, font, { size: 460, color: colors[index % 2]! }));
  return framed(hstack(towers, { gap: 70, align: 'bottom' }), [110, 90], { fill: ground });
}

export const towers = look(draw, [
  [
    'Towers Bebas',
    ['title', 'art'],
    { words: ['BIG', 'CITY'], font: 'bebas-neue', ground: YELLOW, colors: [BLACK, RED] },
  ],
  [
    'Towers Anton',
    ['social', 'quote'],
    { words: ['SAY', 'YES'], font: 'anton', ground: BLUE, colors: [WHITE, YELLOW] },
  ],
  [
    'Towers Oswald',
    ['garden', 'welcome'],
    { words: ['GO', 'OUT'], font: 'oswald-700', ground: '#0b4f35', colors: [WHITE, LIME] },
  ],
]);
