/*
 * Draws five kinds of short saying, each from a plain data object. A draw function turns one such
 * object into a Block, and look() pairs that function with rows of a name, a list of words and the
 * data the function takes. The looks are built while the module loads, so a draw function held in
 * a const has to stand above the look() call that uses it. Drawing reads only its own argument and
 * the imported colours, with no state kept between looks.
 */
import { backdrop, balanced, type Block, circle, grad, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUSH,
  BROWN,
  GOLD,
  INK,
  LEMON,
  MINT,
  NAVY,
  PINK,
  PURPLE,
  RED,
  SAGE,
  SKY,
  TEAL,
  WHITE,
} from './colours.ts';

interface Quoted {
  main: string;
  by: string;
  /**
   * Order matters: the first font sets both the quotation mark and the saying, the second only the
   * line that names the speaker.
   */
  fonts: [main: string, small: string];
  /**
   * Colours the mark and the speaker's line, while the saying itself stays in INK.
   */
  accent: string;
}

/** A saying under a large quotation mark. */
const drawQuoted = ({ main, by, fonts: [face, small], accent }: Quoted): Block =>
  vstack(
    [
      text('“', face, { size: 260, color: accent }),
      balanced(main, face, { size: 80, wrap: 720, lineHeight: 1.12, color: INK }),
      text(by, small, { size: 48, track: 80, color: accent }),
    ],
    { gap: [30, 48] },
  );

export const quoted = look(drawQuoted, [
  [
    'Quote Rain',
    ['quote', 'garden'],
    {
      main: 'Rain is just the garden drinking tea.',
      by: 'MY SON, FIVE',
      fonts: ['playfair-500', 'lato'],
      accent: TEAL,
    },
  ],
  [
    'Quote Shoes',
    ['quote', 'funny'],
    {
      main: 'I have nothing to wear and no room to put it.',
      by: 'EVERYBODY',
      fonts: ['dm-serif-display', 'josefin-sans-300'],
      accent: PINK,
    },
  ],
  [
    'Quote Soup',
    ['quote', 'food'],
    {
      main: 'First the soup, then the world.',
      by: 'GRANDMA',
      fonts: ['lora-700', 'jost-600'],
      accent: BROWN,
    },
  ],
  [
    'Quote Review',
    ['quote', 'shop'],
    {
      main: 'I came in for a card and left with a friend.',
      by: 'A CUSTOMER',
      fonts: ['cormorant-italic', 'montserrat-600'],
      accent: GOLD,
    },
  ],
]);

interface Highlight {
  before: string;
  word: string;
  after: string;
  /**
   * The first font serves both before and after; the second is for the marked word alone.
   */
  fonts: [plain: string, word: string];
  mark: string;
}

/** One word under a marker. */
function drawHighlight({ before, word, after, fonts: [plain, face], mark }: Highlight): Block {
  // Set before the stroke, because the stroke takes its size from this block's measured width and
  // height.
  const main = text(word, face, { fit: 560, maxSize: 210, color: INK });
  // The extra 70 is shared out by the -35 offset below: a word 560 wide gets a stroke 630 wide, 35
  // past each end. Change the two numbers together or the mark sits off centre.
  const stroke = rect(main.width + 70, main.height * 0.55, { fill: mark, radius: 8 });
  // The stroke starts halfway down and is 0.55 of the height, so it ends just below the word: for
  // a height of 200 it runs from 100 to 210.
  const marked = backdrop(main, [[stroke, -35, main.height * 0.5]]);
  return vstack(
    [text(before, plain, { size: 78, color: INK }), marked, text(after, plain, { size: 78, color: INK })],
    { gap: 40 },
  );
}

export const highlight = look(drawHighlight, [
  [
    'Make It Happen',
    ['motivation', 'quote'],
    {
      before: 'make it',
      word: 'happen',
      after: 'after lunch',
      fonts: ['dm-sans-400', 'poppins-800'],
      mark: LEMON,
    },
  ],
  [
    'Small Joys',
    ['wellness', 'quote'],
    {
      before: 'collect',
      word: 'small joys',
      after: 'and nice spoons',
      fonts: ['nunito-700', 'baloo-800'],
      mark: BLUSH,
    },
  ],
  [
    'Read The Room',
    ['school', 'funny'],
    { before: 'read', word: 'books', after: 'not comments', fonts: ['lora-italic', 'lora-700'], mark: MINT },
  ],
  [
    'Ask For Help',
    ['wellness', 'business'],
    {
      before: 'it’s fine to',
      word: 'ask',
      after: 'for directions',
      fonts: ['work-sans-500', 'archivo-black'],
      mark: SKY,
    },
  ],
]);

/** A saying on a disc. */
const drawCircle = ({
  main,
  font,
  ground,
  ink = WHITE,
}: {
  main: string;
  font: string;
  ground: string;
  /**
   * Left out, it falls back to WHITE, which suits the darker grounds; Eat Cake has a pale ground
   * and passes a dark ink instead.
   */
  ink?: string;
}): Block =>
  over(
    circle(700, { fill: ground }),
    text(main, font, { fit: 480, maxSize: 170, lineHeight: 1, color: ink }),
  );

export const inCircle = look(drawCircle, [
  ['Breathe In', ['wellness'], { main: 'breathe\nin, out,\nrepeat', font: 'quicksand-500', ground: SAGE }],
  [
    'Eat Cake',
    ['food', 'birthday'],
    { main: 'EAT\nCAKE\nFIRST', font: 'league-spartan-800', ground: '#ffc9d6', ink: '#8c1f45' },
  ],
  ['Stay Weird', ['kids', 'quote'], { main: 'Stay\nweird', font: 'chango', ground: PURPLE }],
  ['Be Kind', ['school', 'quote'], { main: 'Be kind\nto your\nmind', font: 'satisfy', ground: NAVY }],
  ['Love You More', ['love'], { main: 'Love you\nmore than\npizza', font: 'caveat-700', ground: RED }],
]);

/** Words whose colour runs. */
const drawGradient = ({
  main,
  sub,
  fonts: [face, small],
  colors,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  /**
   * Needs at least one entry, since the small line takes the last one: with '#e0405e' and
   * '#d9640c', WEAR A HAT is set in '#d9640c'.
   */
  colors: string[];
}): Block =>
  vstack(
    [
      text(main, face, { fit: 720, maxSize: 300, gradient: grad(180, ...colors) }),
      text(sub, small, { size: 58, track: 80, color: colors.at(-1)! }),
    ],
    { gap: 46 },
  );

export const gradientWords = look(drawGradient, [
  [
    'Chase The Sun',
    ['summer', 'travel'],
    {
      main: 'Chase the sun',
      sub: 'WEAR A HAT',
      fonts: ['pacifico', 'poppins-800'],
      colors: ['#e0405e', '#d9640c'],
    },
  ],
]);
