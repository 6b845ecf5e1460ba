/*
 * Draws texts that come in pairs or sets: stacked lines in separate blends, a two-word pill, and a
 * title on a card with a coloured edge. Each drawing function turns one options object into a
 * Block, and look pairs that function with a table of names, tags and options. The pill and the
 * card are sized from the measured words, so the text has to be built before the shapes around it.
 */
import { type Block, drawing, gap, grad, hstack, lineOf, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  AURORA,
  BERRY,
  CANDY,
  CORAL,
  FIRE,
  GREY,
  INK,
  LIME,
  MINT,
  NEON,
  OCEAN,
  PEACH,
  SUNSET,
  VIOLET,
  WHITE,
} from './colours.ts';

interface TwoTone {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  /**
   * One list of stops per line, matched by index with fonts: colors[0] and fonts[0] go with first,
   * colors[1] and fonts[1] with second.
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
  colors: string[];
}

/** A white word and a coloured one on a long dark pill with a coloured rim. */
function drawSplit({ first, second, fonts, colors }: Split): Block {
  const white = lineOf(first, fonts[0], 150, WHITE);
  const gradient = grad(180, ...colors);
  // It grows away from the first word.
  const coloured = text(second, fonts[1], { size: 150, align: 'left', gradient });
  // The two words may differ in font metrics, so the second is fitted to the first one's box: it
  // takes over that height, and its elements shift until its base meets the bottom edge of the
  // white word. With a base of 120 and a white height of 105, up is 15 and each y drops by 15,
  // which puts the base at 105.
  const line = { ...coloured, height: white.height };
  const up = coloured.base! - white.height;
  const moved = line.elements.map((each) => ({ ...each, y: each.y - up }));
  const words = hstack([white, gap(38), { ...line, elements: moved }]);
  const width = words.width + 230;
  const height = words.height + 190;
  const edge = 12;
  // Half the height as radius gives round ends. The plate loses 12 on each side and its radius
  // shrinks by the same 12, which keeps the rim evenly thick round the curve: at a height of 300
  // the radii are 150 and 138, and 138 is half of the plate's 276.
  const rim = rect(width, height, { gradient, radius: height / 2 });
  const plate = rect(width - 2 * edge, height - 2 * edge, { fill: INK, radius: height / 2 - edge });
  return drawing(over(over(rim, plate), words));
}

export const split = look(drawSplit, [
  [
    'Split Think Big',
    ['motivation', 'quote'],
    { first: 'think', second: 'big', fonts: ['poppins-300', 'poppins-800'], colors: NEON },
  ],
  [
    'Split Hello World',
    ['baby', 'welcome'],
    { first: 'hello', second: 'world', fonts: ['quicksand-500', 'baloo-800'], colors: AURORA },
  ],
  [
    'Split Just Do',
    ['motivation', 'school'],
    { first: 'just', second: 'begin', fonts: ['raleway-300', 'raleway-800'], colors: ['#ffa3c7', '#b79cff'] },
  ],
]);

interface Poster {
  words: string[];
  font: string;
  /**
   * Used in turn when there are fewer lists than words: with two lists, the third word has index
   * 2, and 2 % 2 picks the first again. At least one list is needed, since an empty array leaves
   * nothing to spread and the call throws.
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
  ground: string;
}

/** A title on a pale card with a coloured edge. */
function drawSidebar({ main, sub, fonts: [face, small], colors, ground }: Sidebar): Block {
  const words = vstack([lineOf(main, face, 150, INK), lineOf(sub, small, 58, GREY)], {
    gap: 62,
    align: 'left',
  });
  // The edge and the card share this height, so they line up as one piece, 190 taller than the
  // words.
  const height = words.height + 190;
  const edge = rect(44, height, { gradient: grad(270, ...colors) });
  return hstack([edge, over(rect(words.width + 170, height, { fill: ground }), words)]);
}

export const sidebar = look(drawSidebar, [
  [
    'Sidebar Agenda',
    ['list', 'business'],
    {
      main: 'Agenda',
      sub: 'four points, one coffee',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      colors: VIOLET,
      ground: '#f3ecfb',
    },
  ],
  [
    'Sidebar Chapter',
    ['title', 'text'],
    {
      main: 'Part three',
      sub: 'where it gets interesting',
      fonts: ['playfair-900', 'lora-italic'],
      colors: SUNSET,
      ground: '#fdf0e8',
    },
  ],
  [
    'Sidebar Notes',
    ['school', 'text'],
    {
      main: 'Notes',
      sub: 'from the back row',
      fonts: ['fraunces-900', 'nunito-700'],
      colors: MINT,
      ground: '#e8f5ee',
    },
  ],
]);
