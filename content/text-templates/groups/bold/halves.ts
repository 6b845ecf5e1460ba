/*
 * Sets two words in one font on two coloured bands, one above the other. Both bands go through the
 * same helper, so they differ only in word and colours.
 */
import { type Block, framed, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, GREEN, PINK, RED, WHITE, YELLOW } from './colours.ts';

interface Halves {
  top: string;
  bottom: string;
  font: string;
  /** The ground and the letters of each half. */
  first?: [ground: string, ink: string];
  /**
   * Like first, this is replaced as a whole pair: a look that wants another ground has to name the
   * ink too.
   */
  second?: [ground: string, ink: string];
}

/** Two colours that meet between two words. */
function draw({ top, bottom, font, first = [BLACK, WHITE], second = [RED, WHITE] }: Halves): Block {
  // Fitting each word to 740 and adding 50 on either side makes both bands 840 wide, so their
  // edges line up.
  const half = (word: string, [fill, color]: [string, string]) =>
    framed(text(word, font, { fit: 740, color }), [44, 50], { fill });
  // No gap is passed, as the two colours are meant to touch.
  return vstack([half(top, first), half(bottom, second)]);
}

export const halves = look(draw, [
  ['Halves Black Red', ['music', 'party'], { top: 'LATE', bottom: 'NIGHT', font: 'anton' }],
  [
    'Halves Blue Yellow',
    ['open', 'new'],
    {
      top: 'GRAND',
      bottom: 'OPENING',
      font: 'league-spartan-800',
      first: [BLUE, WHITE],
      second: [YELLOW, BLUE],
    },
  ],
  [
    'Halves Pink Black',
    ['love', 'party'],
    { top: 'GIRLS', bottom: 'NIGHT OUT', font: 'staatliches', first: [PINK, WHITE], second: [BLACK, PINK] },
  ],
  [
    'Halves Green White',
    ['garden', 'food'],
    {
      top: 'FARMERS',
      bottom: 'MARKET',
      font: 'alfa-slab-one',
      first: [GREEN, WHITE],
      second: ['#e9f6ee', GREEN],
    },
  ],
]);
