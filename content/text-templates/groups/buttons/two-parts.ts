import { type Block, hstack, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { BLUE, GREEN, NAVY, PINK, RED, TEAL, WHITE } from './colours.ts';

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
]);

interface Split {
  main: string;
  price: string;
  fonts: [main: string, price: string];
  color: string;
  dark: string;
}

/** A button with its price beside it. */
function drawSplit({ main, price, fonts, color, dark }: Split): Block {
  const words = [main, price].map((each, index) => text(each, fonts[index]!, { size: 78, color: WHITE }));
  const height = Math.max(...words.map((each) => each.height)) + 84;
  const part = (word: Block, fill: string) => over(rect(word.width + 84, height, { fill }), word);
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
