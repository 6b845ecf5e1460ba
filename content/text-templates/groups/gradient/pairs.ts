import { type Block, grad, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BERRY, CANDY, CORAL, FIRE, LIME, MINT, OCEAN, PEACH, SUNSET, VIOLET } from './colours.ts';

interface TwoTone {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  colors: [string[], string[]];
}

/** Two lines, each in colours of its own. */
const drawTwoTone = ({ first, second, fonts, colors }: TwoTone): Block =>
  vstack(
    [first, second].map((words, index) =>
      text(words, fonts[index]!, { fit: 700, gradient: grad(180, ...colors[index]!) }),
    ),
    { gap: 30 },
  );

export const twoTone = look(drawTwoTone, [
  [
    'Two Tone Good Vibes',
    ['quote', 'social'],
    { first: 'GOOD', second: 'vibes', fonts: ['bowlby-one', 'kaushan-script'], colors: [SUNSET, VIOLET] },
  ],
  [
    'Two Tone Hello Fall',
    ['thanksgiving', 'welcome'],
    {
      first: 'Hello',
      second: 'AUTUMN',
      fonts: ['satisfy', 'alfa-slab-one'],
      colors: [FIRE, ['#7a3b12', '#c46a1a']],
    },
  ],
  [
    'Two Tone Stay Wild',
    ['outdoors', 'kids'],
    { first: 'stay', second: 'WILD', fonts: ['permanent-marker', 'luckiest-guy'], colors: [MINT, LIME] },
  ],
  [
    'Two Tone Game On',
    ['sport', 'kids'],
    { first: 'GAME', second: 'NIGHT', fonts: ['bungee', 'bungee'], colors: [OCEAN, BERRY] },
  ],
]);

interface Poster {
  words: string[];
  font: string;
  colors: string[][];
}

/** Words as wide as each other, each in other colours. */
const drawPoster = ({ words, font, colors }: Poster): Block =>
  vstack(
    words.map((word, index) =>
      text(word, font, { fit: 620, gradient: grad(180, ...colors[index % colors.length]!) }),
    ),
    { gap: 26 },
  );

export const poster = look(drawPoster, [
  [
    'Poster Eat Sleep',
    ['funny', 'food'],
    { words: ['SLEEP', 'SNACK', 'REPEAT'], font: 'archivo-black', colors: [OCEAN, CORAL, VIOLET] },
  ],
  [
    'Poster Run Jump',
    ['kids', 'sport'],
    { words: ['RUN', 'JUMP', 'NAP TIME'], font: 'titan-one', colors: [FIRE, LIME, BERRY] },
  ],
  [
    'Poster Love Laugh',
    ['family', 'home'],
    { words: ['LOVE', 'LAUGHTER', 'LEFTOVERS'], font: 'anton', colors: [CANDY, PEACH, MINT] },
  ],
]);
