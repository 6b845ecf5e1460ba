/*
 * Draws three kinds of sticker from plain data: letters with a white edge of their own, words on
 * overlapping strips, and a round stamp. A drawing function turns one settings object into a
 * Block, making the text first and tilting once the parts are put together. look receives that
 * function with a list of entries, and an entry holds a name, some topic words and the settings
 * the function destructures. The shadow comes from edge.ts, so a change there reaches all three.
 */
import { type Block, circle, line, over, rect, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, GREEN, INK, PINK, PURPLE, RED, TEAL, WHITE, YELLOW } from './colours.ts';
import { asSticker, STICKER } from './edge.ts';

interface Lettering {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink: string;
}

/** The letters themselves are cut out. */
function drawLettering({ main, sub, fonts: [face, small], ink }: Lettering): Block {
  // The edge width is a parameter because the two lines differ in size: 44 around the main word,
  // 26 around the small one. Colour and shadow stay the same for both.
  const cut = (width: number) => ({ color: ink, stroke: line(WHITE, width), shadow: STICKER.shadow });
  const words = [
    text(main, face, { fit: 680, maxSize: 300, ...cut(44) }),
    text(sub, small, { size: 70, ...cut(26) }),
  ];
  return turn(vstack(words, { gap: 50 }), -4);
}

export const lettering = look(drawLettering, [
  [
    'Cut Out Yay',
    ['party', 'congratulations'],
    { main: 'Hooray', sub: 'it’s Friday', fonts: ['pacifico', 'baloo-800'], ink: PINK },
  ],
  [
    'Cut Out Love',
    ['love'],
    { main: 'Lots of love', sub: 'and parking spaces', fonts: ['lobster', 'patrick-hand'], ink: RED },
  ],
  [
    'Cut Out Meow',
    ['kids', 'funny'],
    { main: 'Meow', sub: 'means feed me', fonts: ['titan-one', 'nunito-700'], ink: PURPLE },
  ],
  [
    'Cut Out Surf',
    ['summer', 'sport'],
    { main: 'Surf’s up', sub: 'school’s out', fonts: ['shrikhand', 'oswald-700'], ink: TEAL },
  ],
]);

interface Stacked {
  words: string[];
  font: string;
  colors: [ground: string, ink: string][];
}

/** Strips stuck over each other. */
const drawStacked = ({ words, font, colors }: Stacked): Block =>
  vstack(
    words.map((word, index) => {
      // Colours repeat when there are more words than pairs: with three words and two pairs, index
      // 2 gives 2 % 2 = 0 and takes the first pair again. The list needs at least one pair, since
      // a remainder by zero is NaN and destructuring the undefined result throws.
      const [fill, color] = colors[index % colors.length]!;
      const letters = text(word, font, { size: 120, color });
      // The strip is measured from its letters, so a longer word gets a longer strip. Letters 300
      // by 100 give a strip of 390 by 176.
      const strip = rect(letters.width + 90, letters.height + 76, { fill, radius: 16, ...STICKER });
      // Neighbours lean opposite ways: three words turn by -3, 3 and -3.
      return turn(over(strip, letters), index % 2 ? 3 : -3);
    }),
    { gap: -16 },
  );

export const stacked = look(drawStacked, [
  [
    'Stack Eat More',
    ['food', 'quote'],
    {
      words: ['EAT', 'MORE', 'PEACHES'],
      font: 'lilita-one',
      colors: [
        ['#ff9d5c', INK],
        [YELLOW, INK],
        [PINK, WHITE],
      ],
    },
  ],
  [
    'Stack Do Not Bend',
    ['mail', 'warning'],
    {
      words: ['PLEASE', 'DO NOT', 'BEND'],
      font: 'archivo-black',
      colors: [
        [WHITE, INK],
        [RED, WHITE],
      ],
    },
  ],
  [
    'Stack Read Books',
    ['school', 'quote'],
    {
      words: ['READ', 'MORE', 'BOOKS'],
      font: 'league-spartan-800',
      colors: [
        [BLUE, WHITE],
        [YELLOW, INK],
        [GREEN, WHITE],
      ],
    },
  ],
  [
    'Stack Small Shop',
    ['shop', 'handmade'],
    {
      words: ['SMALL', 'SHOP', 'BIG HEART'],
      font: 'bangers',
      colors: [
        [PURPLE, WHITE],
        ['#ffd7e2', INK],
        [TEAL, WHITE],
      ],
    },
  ],
]);

interface Stamp {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink: string;
}

/** A round stamp on white. */
function drawStamp({ main, sub, fonts: [face, small], ink }: Stamp): Block {
  // asSticker puts the white edge and shadow on the 640 disc alone. The 570 ring is added
  // afterwards, because asSticker would replace its ink stroke with a white one.
  const plate = over(
    asSticker(circle(640, { fill: WHITE })),
    circle(570, { fill: null, stroke: line(ink, 14) }),
  );
  // Both rings have a null fill, so the white disc stays visible through them.
  const rings = over(plate, circle(510, { fill: null, stroke: line(ink, 4) }));
  const words = [
    text(main, face, { fit: 400, maxSize: 180, color: ink }),
    text(sub, small, { size: 48, track: 60, color: ink }),
  ];
  // Rings and words turn together, which keeps the text level with the stamp it sits on.
  return turn(over(rings, vstack(words, { gap: 28 })), -10);
}

export const stamp = look(drawStamp, [
  [
    'Packed With Care',
    ['mail', 'handmade'],
    { main: 'Packed', sub: 'WITH CARE', fonts: ['special-elite', 'special-elite'], ink: BLUE },
  ],
  [
    'Recycled Paper',
    ['quality', 'mail'],
    { main: 'Paper', sub: 'USED TWICE', fonts: ['bevan', 'roboto-slab-700'], ink: GREEN },
  ],
  [
    'Do Not Open',
    ['christmas', 'mail'],
    { main: 'Not yet', sub: 'DECEMBER 24', fonts: ['alfa-slab-one', 'barlow-condensed-600'], ink: RED },
  ],
]);
