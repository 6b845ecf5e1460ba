/*
 * Draws titles of several parts in which some or all carry a run of colours: two lines, two words
 * on one line, a stack of words, or a title beside a bar. Colour lists are spread into grad after
 * the angle, so a list may hold as many shades as wanted. Fonts and colours are matched to the
 * words by position. Stacked words are fitted to one width, while those on one line share a fixed
 * size.
 */
import { type Block, gap, grad, hstack, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  AQUA,
  BERRY,
  CANDY,
  CORAL,
  FIRE,
  GREY,
  INK,
  LIME,
  MINT,
  OCEAN,
  PEACH,
  ROSE,
  SUNSET,
  VIOLET,
} from './colours.ts';

interface TwoTone {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  /**
   * One colour list for each line, in the order first, second.
   */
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

/**
 * Both lines are fitted to 700, so 'GOOD' and 'vibes' end up equally wide and their heights differ
 * instead. A short word next to a long one therefore dominates the picture.
 */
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

interface Split {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  /**
   * Used for the second word alone; the first is always INK.
   */
  colors: string[];
}

/** A plain word and a coloured one on one line. */
function drawSplit({ first, second, fonts, colors }: Split): Block {
  // The space is a block of its own in the row, 38 wide, since the two words are separate blocks
  // and no space character lies between them.
  const words = [text(first, fonts[0], { size: 150, color: INK }), gap(38)];
  // Both words have size 150 but usually different fonts or weights. Aligning on the baseline
  // keeps the letters on one line even when just one word has a descender, as the 'g' in 'big'.
  return hstack([...words, text(second, fonts[1], { size: 150, gradient: grad(180, ...colors) })], {
    align: 'baseline',
  });
}

export const split = look(drawSplit, [
  [
    'Split Think Big',
    ['motivation', 'quote'],
    { first: 'think', second: 'big', fonts: ['poppins-300', 'poppins-800'], colors: CORAL },
  ],
  [
    'Split Hello World',
    ['baby', 'welcome'],
    { first: 'hello', second: 'world', fonts: ['quicksand-500', 'baloo-800'], colors: AQUA },
  ],
  [
    'Split Just Do',
    ['motivation', 'school'],
    { first: 'just', second: 'begin', fonts: ['raleway-300', 'raleway-800'], colors: ROSE },
  ],
]);

interface Poster {
  words: string[];
  font: string;
  /**
   * One colour list per word, used again from the start when there are more words than lists.
   * There must be at least one: with none the lookup gives undefined, and spreading that into grad
   * throws.
   */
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

/**
 * Three words and three lists give each word its own colours. A fourth word would get 3 % 3 = 0,
 * the first list again. As every word is fitted to 620, 'RUN' stands much taller than 'NAP TIME'.
 */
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

interface Sidebar {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  colors: string[];
}

/** A title beside a coloured bar. */
function drawSidebar({ main, sub, fonts: [face, small], colors }: Sidebar): Block {
  // Built before the bar, because the bar takes its height from the finished stack.
  const words = vstack(
    [text(main, face, { size: 130, color: INK }), text(sub, small, { size: 50, color: GREY })],
    {
      gap: 38,
      align: 'left',
    },
  );
  // The bar is 40 higher than the words, whatever fonts they use, and its radius of 13 is half its
  // width of 26, which rounds the ends.
  return hstack([rect(26, words.height + 40, { radius: 13, gradient: grad(270, ...colors) }), words], {
    gap: 44,
  });
}

export const sidebar = look(drawSidebar, [
  [
    'Sidebar Agenda',
    ['list', 'business'],
    { main: 'Agenda', sub: 'four points, one coffee', fonts: ['dm-sans-700', 'dm-sans-400'], colors: VIOLET },
  ],
  [
    'Sidebar Chapter',
    ['title', 'text'],
    {
      main: 'Part three',
      sub: 'where it gets interesting',
      fonts: ['playfair-900', 'lora-italic'],
      colors: SUNSET,
    },
  ],
  [
    'Sidebar Notes',
    ['school', 'text'],
    { main: 'Notes', sub: 'from the back row', fonts: ['fraunces-900', 'nunito-700'], colors: MINT },
  ],
]);
