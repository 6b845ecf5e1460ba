/*
 * Pads two words to equal width, sets them in one row over a large ampersand and offers the result
 * in three designs. `look` takes `draw` through `carded` and pairs it with each design's name,
 * tags, fields and a `layered` option. The `ground` that two designs pass is no field of
 * `Ampersand`, so `draw` never reads it.
 */
import { type Block, gap, hstack, over, text } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { EMERALD, INK, IVORY, WINE } from './colours.ts';

interface Ampersand {
  first: string;
  second: string;
  fonts: [ampersand: string, words: string];
  ink?: string;
  accent?: string;
}

/** Two words over a large pale ampersand. */
function draw({ first, second, fonts: [face, small], ink = INK, accent = '#e7d9b9' }: Ampersand): Block {
  const [left, right] = [first, second].map((word) =>
    text(word, small, { size: 104, track: 120, color: ink }),
  );
  // The sign stays between the words, however long they are.
  const room = Math.max(left!.width, right!.width);
  // Fills up the outer side of the narrower word: with widths 300 and 420, the first gets 120 on
  // its left and the second 0 on its right.
  const side = (block: Block) => gap(room - block.width);
  const row = hstack([side(left!), left, gap(150), right, side(right!)]);
  const sign = text('&', face, { size: 560, color: accent });
  return over(sign, row);
}

export const ampersand = look(carded(draw), [
  [
    'Ampersand Oak',
    ['home', 'shop'],
    { first: 'OAK', second: 'IRON', fonts: ['playfair-italic', 'cinzel-500'] },
    { layered: true },
  ],
  [
    'Ampersand Salt',
    ['food', 'shop'],
    {
      first: 'SALT',
      second: 'LIME',
      fonts: ['bodoni-500', 'josefin-sans-300'],
      ink: IVORY,
      accent: '#3f7263',
      ground: EMERALD,
    },
    { layered: true },
  ],
  [
    'Ampersand Silk',
    ['beauty', 'shop'],
    {
      first: 'SILK',
      second: 'LACE',
      fonts: ['cormorant-italic', 'tenor-sans'],
      ink: WINE,
      accent: '#eec6c9',
      ground: '#faeeee',
    },
    { layered: true },
  ],
]);
