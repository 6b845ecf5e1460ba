/*
 * Draws words together with rows, lines and strokes: an ornament under a name, dots, a marker
 * stroke, stars at both ends, a chain of diamonds. The draw functions fill in missing colours and
 * mostly build the text themselves, because they need the main word's own measurements or another
 * order of lines; only the rows of dots use wordsOf. Stacks are then put together from top to
 * bottom, and look joins a draw function to its entries.
 */
import {
  backdrop,
  type Block,
  circle,
  diamond,
  flourish,
  framed,
  hstack,
  rect,
  ruled,
  scatter,
  sparkle,
  star,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUSH, GOLD, GREEN, INK, LEMON, NAVY, ORANGE, PINK, PURPLE, RED, TEAL } from './colours.ts';
import { type Words, wordsOf } from './words.ts';

/** A name between a small line and an ornament. */
function drawDivider({
  top,
  main,
  sub,
  fonts: [face, small],
  ink = INK,
  accent = GOLD,
}: Words & { top: string }): Block {
  const words = [
    text(top, small, { size: 50, track: 180, color: accent }),
    text(main, face, { fit: 640, maxSize: 260, color: ink }),
    flourish(520, diamond(34, accent), 4, accent),
    text(sub, small, { size: 50, track: 80, color: ink }),
  ];
  // The gaps belong to the spaces between the four items in order: 40 under the top line, 46 above
  // the ornament, 38 below it.
  return vstack(words, { gap: [40, 46, 38] });
}

export const divider = look(drawDivider, [
  [
    'Divider Wedding',
    ['wedding', 'invitation'],
    { top: 'THE WEDDING OF', main: 'Ida & Tom', sub: 'FINALLY', fonts: ['great-vibes', 'cormorant-500'] },
  ],
  [
    'Divider Menu',
    ['food', 'list'],
    {
      top: 'TONIGHT',
      main: 'Menu',
      sub: 'THREE COURSES, FOUR FORKS',
      fonts: ['playfair-italic', 'montserrat-600'],
    },
  ],
  [
    'Divider Bakery',
    ['bakery', 'shop'],
    {
      top: 'SINCE FIVE A.M.',
      main: 'Bakery',
      sub: 'ON THE CORNER',
      fonts: ['lobster', 'oswald-400'],
      ink: '#7a3d18',
      accent: ORANGE,
    },
  ],
  [
    'Divider Gala',
    ['party', 'invitation'],
    {
      top: 'AN EVENING OF',
      main: 'Gala',
      sub: 'BLACK TIE, WARM SOCKS',
      fonts: ['cinzel-decorative-700', 'tenor-sans'],
      ink: NAVY,
    },
  ],
]);

/** Rows of dots in two colours. */
function drawDotted({ ink = TEAL, colors = [TEAL, GOLD], ...words }: Words & { colors?: string[] }): Block {
  // Large and small dots take turns, and the odd count puts a large one at both ends. Seven of 28,
  // six of 16 and twelve gaps of 32 make 676, a little more than the 640 the main line is fitted
  // to. With two colours the large dots get the first and the small ones the second; a third would
  // break that pairing. The list must not be empty, or the dots have no fill.
  const dots = Array.from({ length: 13 }, (_, index) =>
    circle(index % 2 ? 16 : 28, { fill: colors[index % colors.length] }),
  );
  const row = hstack(dots, { gap: 32 });
  return vstack([row, wordsOf(words, ink, 640), row], { gap: 50 });
}

export const dotted = look(drawDotted, [
  [
    'Dots Circus',
    ['kids', 'party'],
    {
      main: 'CIRCUS',
      sub: 'IN THE LIVING ROOM',
      fonts: ['rye', 'bebas-neue'],
      ink: RED,
      colors: [RED, '#e8a91c'],
    },
  ],
  [
    'Dots Baby Shower',
    ['baby', 'party'],
    {
      main: 'Baby shower',
      sub: 'TEA, CAKE, TINY HATS',
      fonts: ['satisfy', 'quicksand-500'],
      ink: '#a8385c',
      colors: ['#e88aa6', '#8ec9d8'],
    },
  ],
  [
    'Dots Polka',
    ['party', 'music'],
    {
      main: 'Polka night',
      sub: 'SHOES WITH GRIP',
      fonts: ['chango', 'baloo-800'],
      ink: PURPLE,
      colors: [PURPLE, ORANGE],
    },
  ],
  [
    'Dots Summer',
    ['summer'],
    { main: 'Summer', sub: 'THE LONG LIGHT PART', fonts: ['caprasimo', 'jost-600'] },
  ],
]);

/** A marker stroke and a little light. */
function drawMarked({
  main,
  sub,
  fonts: [face, small],
  ink = INK,
  accent = GOLD,
  mark = LEMON,
}: Words & { mark?: string }): Block {
  const word = text(main, face, { fit: 580, maxSize: 240, color: ink });
  // Sized from the measured word, so the text has to be made first. The stroke is 90 wider and
  // starts at -45, which gives 45 on either side. A word 200 tall gets a stroke of 90 starting at
  // 116, so it covers the lower part and ends at 206, just below the word's box.
  const stroke = rect(word.width + 90, word.height * 0.45, { fill: mark, radius: 20 });
  // The stroke goes behind the word and the sparkle is laid over the result. Its place is taken
  // from the word's width, so it stays at the upper right for short and long words alike.
  const marked = scatter(backdrop(word, [[stroke, -45, word.height * 0.58]]), [
    [sparkle(90, accent), word.width + 30, -60],
  ]);
  return vstack([marked, text(sub, small, { size: 56, track: 40, color: ink })], { gap: 44 });
}

export const marked = look(drawMarked, [
  [
    'Marker Hello',
    ['welcome', 'social'],
    { main: 'hello', sub: 'NICE SHOES', fonts: ['poppins-800', 'poppins-500'] },
  ],
  [
    'Marker Fresh',
    ['food', 'garden'],
    {
      main: 'Fresh',
      sub: 'PICKED TODAY',
      fonts: ['pacifico', 'nunito-700'],
      ink: '#1f5c3a',
      accent: ORANGE,
      mark: '#c4ecc0',
    },
  ],
  [
    'Marker New',
    ['new', 'shop'],
    {
      main: 'NEW IN',
      sub: 'TOUCH EVERYTHING',
      fonts: ['archivo-black', 'work-sans-500'],
      accent: PINK,
      mark: '#ffc7d6',
    },
  ],
  [
    'Marker Sweet',
    ['bakery', 'love'],
    {
      main: 'Sweet',
      sub: 'LIKE YOU, WITH NUTS',
      fonts: ['lobster', 'josefin-sans-300'],
      ink: '#8c2449',
      accent: PINK,
      mark: BLUSH,
    },
  ],
]);

/** A line of words drawn out to both sides, with stars at the ends. */
function drawRibbon({ main, sub, fonts: [face, small], ink = RED, accent = GOLD }: Words): Block {
  const word = text(main, face, { fit: 500, maxSize: 180, color: ink });
  // The word is fitted to 500, below the 720 given to ruled, so that there is space left for the
  // lines beside it. A larger fit would shorten them.
  const row = hstack([star(52, accent), ruled(word, 720, 6, accent, 34), star(52, accent)], { gap: 20 });
  return vstack([row, text(sub, small, { size: 58, track: 100, color: ink })], { gap: 44 });
}

export const ribbon = look(drawRibbon, [
  [
    'Ribbon Grand Opening',
    ['open', 'shop'],
    { main: 'Opening', sub: 'SCISSORS AT NOON', fonts: ['playfair-900', 'montserrat-600'] },
  ],
  [
    'Ribbon Merry',
    ['christmas'],
    { main: 'Merry', sub: 'CHRISTMAS, NEIGHBOURS', fonts: ['great-vibes', 'cormorant-500'], ink: GREEN },
  ],
  [
    'Ribbon Bon Voyage',
    ['travel', 'party'],
    { main: 'Bon voyage', sub: 'SEND POSTCARDS', fonts: ['pacifico', 'oswald-400'], ink: NAVY },
  ],
]);

/** A word on a line of dots. */
function drawDottedLine({
  main,
  sub,
  fonts: [face, small],
  ink = PURPLE,
  accent = PINK,
  ground = '#f3ecfb',
}: Words & { ground?: string }): Block {
  const word = text(main, face, { fit: 620, maxSize: 260, color: ink });
  const count = 18;
  const across = 18;
  const dots = Array.from({ length: count }, () => circle(across, { fill: accent }));
  // Spreads the dots so that the row is exactly as wide as the word, which may be narrower than
  // 620 once its size reaches 260. At 620 the gap is (620 - 324) / 17, about 17.4. At 324 the dots
  // touch, and below that the gap turns negative and they overlap. The count must stay above 1, or
  // this divides by zero.
  const row = hstack(dots, { gap: (word.width - count * across) / (count - 1) });
  const words = vstack([word, row, text(sub, small, { size: 58, color: ink })], { gap: [44, 48] });
  return framed(words, [90, 80], { fill: ground, radius: 60 });
}

export const dottedLine = look(drawDottedLine, [
  [
    'Dotted Line Cafe',
    ['coffee', 'shop'],
    {
      main: 'Café Nook',
      sub: 'three tables, one piano',
      fonts: ['satisfy', 'quicksand-500'],
      ink: '#6f3d1c',
      accent: ORANGE,
      ground: '#fbeee0',
    },
  ],
  [
    'Dotted Line Blog',
    ['text', 'social'],
    {
      main: 'Slow notes',
      sub: 'a blog without hurry',
      fonts: ['dm-serif-display', 'josefin-sans-300'],
      ink: TEAL,
      accent: GOLD,
      ground: '#e5f3f2',
    },
  ],
  [
    'Dotted Line Hi',
    ['welcome', 'about'],
    { main: 'Hi there', sub: 'pull up a chair', fonts: ['righteous', 'jost-600'] },
  ],
]);

/** A name on a chain of diamonds. */
function drawChained({ main, sub, fonts: [face, small], ink = GREEN, accent = GOLD }: Words): Block {
  // The sizes read the same from both ends, with the largest diamond in the middle, so the chain
  // looks balanced above and below the words.
  const chain = hstack(
    [30, 20, 30, 50, 30, 20, 30].map((across) => diamond(across, accent)),
    { gap: 24 },
  );
  // Here the small line comes before the main one, the reverse of the other looks that have only
  // two lines.
  const words = [
    text(sub, small, { size: 52, track: 160, color: accent }),
    text(main, face, { fit: 600, maxSize: 240, color: ink }),
  ];
  // Once the words are spread in, there are four items and three gaps: 60 next to either chain and
  // 38 between the two lines.
  return vstack([chain, ...words, chain], { gap: [60, 38, 60] });
}

export const chained = look(drawChained, [
  [
    'Diamonds Jewel',
    ['beauty', 'shop'],
    { main: 'Josephine', sub: 'FINE RINGS', fonts: ['parisienne', 'cinzel-500'] },
  ],
  [
    'Diamonds Royal',
    ['party', 'kids'],
    { main: 'Princess Lu', sub: 'HER HIGHNESS', fonts: ['cinzel-decorative-700', 'tenor-sans'], ink: PURPLE },
  ],
  [
    'Diamonds Ivy',
    ['garden', 'home'],
    {
      main: 'Ivy Cottage',
      sub: 'MIND THE STEP',
      fonts: ['im-fell-english', 'libre-baskerville'],
      ink: '#245038',
      accent: '#7a9a5a',
    },
  ],
]);
