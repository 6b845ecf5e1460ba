/*
 * Draws buttons made of two parts: words with a remark, words with a price, two answers next to
 * each other, and a store badge with a device. Each kind has its own options, function and table.
 * Where parts sit side by side as plates, one height is worked out for both before either is
 * drawn, so their edges meet. The device drawings are built once, when the module loads, and
 * handed to the badges as ready blocks.
 */
import {
  type Block,
  drawing,
  hstack,
  line,
  lineOf,
  over,
  rect,
  scatter,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { BLUE, GREEN, INK, NAVY, PINK, PURPLE, RED, TEAL, WHITE } from './colours.ts';

interface TwoLines {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  color: string;
}

/** A button with a remark below its words. */
function drawTwoLines({ main, sub, fonts: [face, small], color }: TwoLines): Block {
  const words = [
    text(main, face, { size: 84, color: WHITE }),
    text(sub, small, { size: 42, track: 40, color: WHITE }),
  ];
  // One plate for both lines, sized by the wider of them.
  return onPlate(vstack(words, { gap: 24 }), 130, 90, { fill: color, radius: 20 });
}

export const twoLines = look(drawTwoLines, [
  [
    'Two Line Tickets',
    ['music', 'party'],
    {
      main: 'Get tickets',
      sub: 'before your friends do',
      fonts: ['archivo-black', 'inter-400'],
      color: PINK,
    },
  ],
  [
    'Two Line Download',
    ['free', 'text'],
    { main: 'Download', sub: 'PDF, 12 pages, free', fonts: ['dm-sans-700', 'dm-sans-400'], color: TEAL },
  ],
  [
    'Two Line Apply',
    ['business', 'school'],
    { main: 'Apply today', sub: 'it takes five minutes', fonts: ['playfair-900', 'lato'], color: NAVY },
  ],
  [
    'Two Line App',
    ['social', 'new'],
    { main: 'Open the app', sub: 'and skip the queue', fonts: ['fredoka-600', 'nunito-700'], color: PURPLE },
  ],
]);

interface Split {
  main: string;
  price: string;
  /**
   * In the same order as main and price, since drawSplit picks each font by index.
   */
  fonts: [main: string, price: string];
  color: string;
  dark: string;
}

/** Of each part: a price with its cents has room, too. */
const LEAST_PART = 320;

/** A button with its price beside it. */
function drawSplit({ main, price, fonts, color, dark }: Split): Block {
  const words = [main, price].map((each, index) => text(each, fonts[index]!, { size: 78, color: WHITE }));
  // The taller of the two words decides, because different fonts can give different heights and
  // the halves have to be level.
  const height = Math.max(...words.map((each) => each.height)) + 84;
  // A word narrower than 236 gets the least width: 150 + 84 = 234 becomes 320, while 300 gives
  // 384.
  const part = (word: Block, fill: string) =>
    over(rect(Math.max(LEAST_PART, word.width + 84), height, { fill }), word);
  return hstack([part(words[0]!, color), part(words[1]!, dark)]);
}

export const split = look(drawSplit, [
  [
    'Split Buy Now',
    ['price', 'shop'],
    {
      main: 'Buy now',
      price: '$19',
      fonts: ['montserrat-600', 'montserrat-900'],
      color: GREEN,
      dark: '#135c33',
    },
  ],
  [
    'Split Gift Card',
    ['gift card', 'free', 'christmas'],
    { main: 'Gift card', price: '$50', fonts: ['lobster', 'oswald-700'], color: RED, dark: '#8c1a16' },
  ],
  [
    'Split Enrol',
    ['school', 'price'],
    { main: 'Enrol', price: 'Free', fonts: ['jost-600', 'jost-300'], color: BLUE, dark: '#173e8a' },
  ],
]);

interface Pair {
  yes: string;
  no: string;
  font: string;
  color: string;
  /** Of the answer that isn't meant. */
  pale: string;
}

/** Two answers, one of them meant. */
function drawPair({ yes, no, font, color, pale }: Pair): Block {
  // The meant answer is white on the strong colour, and the other one takes that colour as its
  // ink.
  const words = [lineOf(yes, font, 88, WHITE), lineOf(no, font, 88, color)];
  const height = words[0]!.height + 124;
  // Index 0 is falsy, so the first button gets the full colour and the second the pale one. Each
  // is as wide as its own word needs, and only the height is shared.
  const buttons = words.map((word, index) =>
    over(rect(word.width + 120, height, { fill: index ? pale : color, radius: 28 }), word),
  );
  return hstack(buttons, { gap: 32 });
}

export const pair = look(drawPair, [
  [
    'Pair Yes No',
    ['love', 'funny', 'yes or no', 'choice'],
    { yes: 'Yes!', no: 'Ask again', font: 'chango', color: PINK, pale: '#fde1ea' },
  ],
  [
    'Pair Accept Decline',
    ['invitation', 'wedding', 'choice'],
    { yes: 'Accept', no: 'Decline', font: 'lora-700', color: '#3d5a47', pale: '#e4ece3' },
  ],
  [
    'Pair Save Cancel',
    ['business', 'list', 'choice'],
    { yes: 'Save', no: 'Cancel', font: 'work-sans-500', color: BLUE, pale: '#dfeafd' },
  ],
]);

interface Store {
  top: string;
  main: string;
  fonts: [main: string, small: string];
  color: string;
  /**
   * A finished block, placed to the left of the words. The two below are drawn in white, so they
   * need a dark plate.
   */
  device: Block;
}

/**
 * The small bar is centred, as (96 - 34) / 2 = 31, and ends 22 above the bottom edge.
 */
const phone = scatter(rect(96, 168, { fill: null, stroke: line(WHITE, 10), radius: 20 }), [
  [rect(34, 8, { fill: WHITE, radius: 4 }), 31, 138],
]);

/**
 * Screen, stand and foot. The gaps apply in turn: 4 below the screen, then -2, so that stand and
 * foot overlap and leave no seam. The heights add up to 124 + 4 + 26 - 2 + 10 = 162, close to the
 * phone's 168.
 */
const desktop = vstack(
  [
    rect(190, 124, { fill: null, stroke: line(WHITE, 10), radius: 14 }),
    rect(26, 26, { fill: WHITE }),
    rect(104, 10, { fill: WHITE, radius: 5 }),
  ],
  { gap: [4, -2] },
);

/** A badge that says where to get something, with a drawing of it. */
function drawStore({ top, main, fonts: [face, small], color, device }: Store): Block {
  // The small line comes first, with the name below at nearly twice its size. Both start at the
  // left, next to the device.
  const words = vstack([lineOf(top, small, 54, WHITE), lineOf(main, face, 104, WHITE)], {
    gap: 38,
    align: 'left',
  });
  return drawing(onPlate(hstack([device, words], { gap: 48 }), 130, 110, { fill: color, radius: 36 }));
}

export const store = look(drawStore, [
  [
    'Store Your Phone',
    ['shop', 'social', 'store badge', 'app', 'download'],
    {
      top: 'Get it on',
      main: 'your phone',
      fonts: ['poppins-500', 'poppins-300'],
      color: INK,
      device: phone,
    },
  ],
  [
    'Store Desktop',
    ['business', 'free', 'store badge', 'app', 'download'],
    {
      top: 'Also on the',
      main: 'desktop',
      fonts: ['montserrat-600', 'montserrat-400'],
      color: NAVY,
      device: desktop,
    },
  ],
]);
