/*
 * Draws buttons and badges made of two pieces of text: stacked on one plate, or side by side on a
 * plate each. The stacked ones leave the plate's size to onPlate, while the side-by-side ones
 * measure their words first and share the larger height. In both cases the text blocks come first,
 * because the plates are sized from them. The tables at look hold the wording and colours.
 */
import { type Block, hstack, line, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { BLUE, GREEN, INK, NAVY, PINK, PURPLE, RED, TEAL, WHITE } from './colours.ts';

interface TwoLines {
  main: string;
  sub: string;
  /**
   * Main font first, small font second. Both are plain strings, so the compiler won't notice if
   * they are swapped.
   */
  fonts: [main: string, small: string];
  color: string;
}

/** A button with a remark below its words. */
function drawTwoLines({ main, sub, fonts: [face, small], color }: TwoLines): Block {
  const words = [
    text(main, face, { size: 84, color: WHITE }),
    text(sub, small, { size: 42, track: 40, color: WHITE }),
  ];
  // The words are stacked before they reach onPlate, so the plate is fitted around both lines
  // together and grows with the longer one.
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
  fonts: [main: string, price: string];
  color: string;
  /**
   * Fill behind the price. The price is drawn in white like the main words, so this has to be dark
   * enough to carry it.
   */
  dark: string;
}

/** A button with its price beside it. */
function drawSplit({ main, price, fonts, color, dark }: Split): Block {
  // The index ties each word to its font, so the order here must match the fonts tuple. Both have
  // two entries, which is what makes the non-null assertion hold.
  const words = [main, price].map((each, index) => text(each, fonts[index]!, { size: 78, color: WHITE }));
  // One height for both parts, taken from the taller word. With words 60 and 72 high, both parts
  // become 72 + 84 = 156, and their edges line up even when the fonts differ.
  const height = Math.max(...words.map((each) => each.height)) + 84;
  // The width, unlike the height, follows the part's own word, with 84 added. The rect goes in
  // first so that the word lies on top of it.
  const part = (word: Block, fill: string) => over(rect(word.width + 84, height, { fill }), word);
  // No gap is asked for and the rects have no radius, so the two parts read as one button in two
  // colours.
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
    ['free', 'christmas'],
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
}

/** Two answers, one of them meant. */
function drawPair({ yes, no, font, color }: Pair): Block {
  // White is for the filled plate and the button's own colour for the outlined one. The order has
  // to match the plates below, or white words end up on the plate without a fill.
  const words = [text(yes, font, { size: 76, color: WHITE }), text(no, font, { size: 76, color })];
  const height = Math.max(...words.map((each) => each.height)) + 80;
  // The meant answer gets a solid plate, the other just an outline. The list is matched to the
  // words by index, so a third answer would find no entry here and get neither fill nor stroke
  // from it.
  const plates = [{ fill: color }, { fill: null, stroke: line(color, 6) }];
  // Each plate is 96 wider than its own word but as high as the other one, so 'Yes!' is narrower
  // than 'Ask again' and still level with it.
  const buttons = words.map((word, index) =>
    over(rect(word.width + 96, height, { ...plates[index], radius: 16 }), word),
  );
  return hstack(buttons, { gap: 32 });
}

export const pair = look(drawPair, [
  ['Pair Yes No', ['love', 'funny'], { yes: 'Yes!', no: 'Ask again', font: 'chango', color: PINK }],
  [
    'Pair Accept Decline',
    ['invitation', 'wedding'],
    { yes: 'Accept', no: 'Decline', font: 'lora-700', color: INK },
  ],
  [
    'Pair Save Cancel',
    ['business', 'list'],
    { yes: 'Save', no: 'Cancel', font: 'work-sans-500', color: BLUE },
  ],
]);

interface Store {
  top: string;
  main: string;
  fonts: [main: string, small: string];
}

/** A dark badge that says where to get something. */
function drawStore({ top, main, fonts: [face, small] }: Store): Block {
  // The small line is drawn first although its font comes second in the tuple, which is always
  // main, then small.
  const words = [text(top, small, { size: 40, color: WHITE }), text(main, face, { size: 82, color: WHITE })];
  return onPlate(vstack(words, { gap: 22, align: 'left' }), 110, 80, { fill: INK, radius: 20 });
}

export const store = look(drawStore, [
  [
    'Store Your Phone',
    ['shop', 'social'],
    { top: 'Get it on', main: 'your phone', fonts: ['poppins-500', 'poppins-300'] },
  ],
  [
    'Store Desktop',
    ['business', 'free'],
    { top: 'Also on the', main: 'desktop', fonts: ['montserrat-600', 'montserrat-400'] },
  ],
]);
