/*
 * Draws stickers whose words sit on a plate: a rounded rectangle, a circle, a gradient rectangle,
 * an oval or a square on its point. The drawing functions share wordsOf, which builds the text
 * block, and STICKER, which gives the plate its white edge and shadow. There are two ways to make
 * them match: the rectangles are measured from the finished words, while the other plates have a
 * fixed size and the words are given a width to fit. look then pairs a drawing function with its
 * entries of name, topic words and settings.
 */
import {
  type Block,
  circle,
  ellipse,
  grad,
  line,
  lozenge,
  over,
  rect,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, BROWN, GREEN, INK, ORANGE, PINK, PURPLE, RED, TEAL, WHITE, YELLOW } from './colours.ts';
import { STICKER } from './edge.ts';

interface Sticker {
  main: string;
  /**
   * May be left out, as in Hello Sunshine, whose plate carries the main text alone.
   */
  sub?: string;
  fonts: [main: string, small: string];
  /**
   * Fill of the plate. The gradient sticker does without it and takes a list of colours instead.
   */
  ground: string;
  ink?: string;
  /**
   * Read by drawDieCut, where a missing value means -5, and by drawHolo, where it means 4. The
   * round, oval and diamond drawings ignore it.
   */
  degrees?: number;
}

/**
 * Builds the main text over the optional small line, both in the same ink. The caller passes the
 * width its plate can spare, and maxSize keeps a short word from growing without limit to fill it.
 * Without sub, the && expression leaves a falsy entry in the list handed to vstack. Nothing here
 * reads ground, so the caller has to draw the plate itself.
 */
const wordsOf = (
  { main, sub, fonts: [face, small], ink = WHITE }: Sticker,
  width: number,
  maxSize = 200,
): Block =>
  vstack(
    [
      text(main, face, { fit: width, maxSize, color: ink, lineHeight: 0.95 }),
      sub && text(sub, small, { size: 52, track: 60, color: ink }),
    ],
    { gap: 30 },
  );

/** Cut with round corners, stuck on askew. */
function drawDieCut({ degrees = -5, ...sticker }: Sticker): Block {
  // The words must exist before the plate, which takes its size from them.
  const words = wordsOf(sticker, 520);
  // The margin is constant whatever the text: words 520 by 200 give a plate of 650 by 320. STICKER
  // holds just stroke and shadow, so spreading it last leaves fill and radius alone.
  const plate = rect(words.width + 130, words.height + 120, { fill: sticker.ground, radius: 44, ...STICKER });
  // Plate and words turn as one block; turning the plate alone would leave the text at an angle to
  // its edge.
  return turn(over(plate, words), degrees);
}

export const dieCut = look(drawDieCut, [
  [
    'Fragile Feelings',
    ['funny', 'mail'],
    { main: 'Fragile', sub: 'HANDLE WITH SNACKS', fonts: ['titan-one', 'poppins-800'], ground: RED },
  ],
  [
    'Thank You Sticker',
    ['thank you', 'shop'],
    { main: 'Thank you', sub: 'FOR SHOPPING SMALL', fonts: ['pacifico', 'quicksand-500'], ground: TEAL },
  ],
  [
    'Coffee Please',
    ['coffee', 'funny'],
    { main: 'Coffee', sub: 'THEN QUESTIONS', fonts: ['lobster', 'oswald-400'], ground: BROWN, degrees: 4 },
  ],
  [
    'Homemade',
    ['handmade', 'label'],
    { main: 'Homemade', sub: 'MOSTLY', fonts: ['caveat-700', 'patrick-hand'], ground: YELLOW, ink: INK },
  ],
  [
    'Best Day',
    ['wedding', 'party'],
    {
      main: 'Best day',
      sub: 'EVER, SO FAR',
      fonts: ['kaushan-script', 'montserrat-600'],
      ground: PINK,
      degrees: 5,
    },
  ],
  [
    'Moving Box',
    ['home', 'mail'],
    {
      main: 'Kitchen',
      sub: 'OR MAYBE BOOKS',
      fonts: ['permanent-marker', 'special-elite'],
      ground: '#d9a066',
      ink: INK,
    },
  ],
  [
    'Pie Season',
    ['thanksgiving', 'bakery'],
    { main: 'Pie season', sub: 'THANKSGIVING & AFTER', fonts: ['satisfy', 'nunito-700'], ground: '#b4551f' },
  ],
  [
    'Officially Retired',
    ['retirement', 'funny'],
    {
      main: 'Retired',
      sub: 'NOT MY PROBLEM NOW',
      fonts: ['alfa-slab-one', 'barlow-condensed-600'],
      ground: '#2b6be0',
      degrees: 4,
    },
  ],
  [
    'Join The Team',
    ['hiring', 'shop'],
    { main: 'Join us', sub: 'NOW HIRING', fonts: ['lilita-one', 'montserrat-900'], ground: '#23884d' },
  ],
  [
    'Lucky Sticker',
    ['st patrick’s day', 'funny'],
    {
      main: 'Kiss me',
      sub: 'I’M NEARLY IRISH',
      fonts: ['caprasimo', 'league-spartan-800'],
      ground: '#1f7a45',
      degrees: 5,
    },
  ],
  [
    'Game Day Sticker',
    ['sport', 'football soccer'],
    {
      main: 'Game day',
      sub: 'SHHH, DAD IS COACHING',
      fonts: ['staatliches', 'oswald-700'],
      ground: '#0f8a8a',
    },
  ],
]);

/** A round one. */
function drawRound(sticker: Sticker): Block {
  // The disc stays at 640 for any text, so here the words have to adapt to the plate.
  const plate = circle(640, { fill: sticker.ground, ...STICKER });
  // The width of 430 leaves 210 of the 640 free, because a circle offers less room above and below
  // its middle. The cap drops from 200 to 150 since the main texts below run over two lines.
  return over(plate, wordsOf(sticker, 430, 150));
}

/**
 * Main texts carry their own \n, as nothing in drawRound splits them. Two short lines use the
 * height of the circle, where one long line would have to share the 430 alone.
 */
export const round = look(drawRound, [
  [
    'Hello Sunshine',
    ['summer', 'welcome'],
    { main: 'Hello\nsunshine', fonts: ['satisfy', 'satisfy'], ground: YELLOW, ink: INK },
  ],
  [
    'Just Married Sticker',
    ['wedding'],
    { main: 'Just\nmarried', sub: 'HONK TWICE', fonts: ['great-vibes', 'montserrat-600'], ground: '#a65a68' },
  ],
  [
    'Good Job',
    ['school', 'congratulations'],
    { main: 'Good\njob!', sub: 'LOOK AT YOU', fonts: ['fredoka-600', 'fredoka-600'], ground: BLUE },
  ],
  [
    'Birthday Kid',
    ['birthday', 'kids'],
    { main: 'Birthday\nkid', sub: 'MORE CAKE HERE', fonts: ['luckiest-guy', 'baloo-800'], ground: PURPLE },
  ],
  [
    'Merry Everything',
    ['christmas', 'mail'],
    { main: 'Merry\neverything', sub: 'OPEN SLOWLY', fonts: ['lobster', 'oswald-400'], ground: '#1f6b4a' },
  ],
  [
    'Boo Crew',
    ['halloween', 'kids'],
    {
      main: 'Boo\ncrew',
      sub: 'HERE FOR SWEETS',
      fonts: ['creepster', 'baloo-800'],
      ground: '#f2761e',
      ink: '#1f2128',
    },
  ],
  [
    'Bunny Helper',
    ['easter', 'kids'],
    {
      main: 'Bunny’s\nhelper',
      sub: 'EASTER STAFF',
      fonts: ['patrick-hand', 'patrick-hand'],
      ground: '#f4a9bd',
      ink: '#5c2340',
    },
  ],
  [
    'Get Well Sticker',
    ['get well', 'mail'],
    { main: 'Get well\nsoon', sub: 'DOCTOR’S ORDERS', fonts: ['righteous', 'jost-600'], ground: '#0f8a8a' },
  ],
  [
    'Dog Mum',
    ['pets', 'family'],
    { main: 'Dog\nmum', sub: 'WALKED BY HIM', fonts: ['bowlby-one', 'quicksand-500'], ground: '#6a42c9' },
  ],
  [
    'Happy Birthday Sticker',
    ['birthday', 'mail'],
    {
      main: 'Happy\nbirthday',
      sub: 'OPEN THIS FIRST',
      fonts: ['shrikhand', 'nunito-700'],
      ground: '#e4457f',
    },
  ],
  [
    'Barbecue Boss',
    ['food', 'summer', 'bbq'],
    {
      main: 'BBQ\nboss',
      sub: 'NEVER BURNT',
      fonts: ['alfa-slab-one', 'league-spartan-800'],
      ground: '#1f2128',
      ink: '#ffb13d',
    },
  ],
  [
    'Bride Sticker',
    ['bachelorette', 'wedding'],
    {
      main: 'The\nbride',
      sub: 'THAT’S HER',
      fonts: ['kaushan-script', 'poppins-800'],
      ground: '#e0407f',
    },
  ],
  [
    'Bride Crew Sticker',
    ['bachelorette', 'funny'],
    { main: 'Bride\ncrew', sub: 'NO SLEEP', fonts: ['shrikhand', 'jost-600'], ground: '#5b2a86' },
  ],
  [
    'Free Wifi Sticker',
    ['wifi', 'coffee'],
    { main: 'Free\nwifi', sub: 'SLOW COFFEE', fonts: ['righteous', 'montserrat-600'], ground: '#0f7c86' },
  ],
]);

/** Colours that run, like foil in the sun. */
function drawHolo({
  colors,
  degrees = 4,
  ...sticker
}: Omit<Sticker, 'ground'> & { colors: string[] }): Block {
  // The order of the spread matters: INK comes first so that an ink in the settings replaces it,
  // and without one the text is dark instead of wordsOf's white. ground is there because the
  // Sticker type demands it, and wordsOf doesn't read it.
  const words = wordsOf({ ink: INK, ...sticker, ground: '' }, 520);
  // The gradient stands where the other plates have a fill. colors is spread into grad, so an
  // entry decides how many colours run into each other; the ones below give three.
  const looks = { gradient: grad(225, ...colors), radius: 60, ...STICKER };
  // Sized from the words like the die-cut plate, with slightly wider margins: words 520 by 200
  // give 660 by 330.
  return turn(over(rect(words.width + 140, words.height + 130, looks), words), degrees);
}

export const holo = look(drawHolo, [
  [
    'Magic Inside',
    ['kids', 'mail'],
    {
      main: 'Magic',
      sub: 'INSIDE THIS BOX',
      fonts: ['chango', 'nunito-700'],
      colors: ['#b8f2e6', '#c9c6ff', '#ffc6e5'],
    },
  ],
  [
    'Too Cool',
    ['school', 'funny'],
    {
      main: 'Too cool',
      sub: 'FOR MONDAYS',
      fonts: ['bangers', 'barlow-condensed-600'],
      colors: ['#ffe3a3', '#ffb3c7', '#b9c8ff'],
      degrees: -4,
    },
  ],
  [
    'Dream On',
    ['motivation', 'music'],
    {
      main: 'Dream on',
      sub: 'AND TAKE NOTES',
      fonts: ['shrikhand', 'jost-600'],
      colors: ['#c5f0ff', '#dcd0ff', '#ffd9c2'],
    },
  ],
]);

/** An oval with a line inside its edge. */
function drawOval(sticker: Sticker): Block {
  // The inner line needs the ink too, so its default is repeated here. sticker is passed on
  // unchanged and wordsOf applies its own default, so both have to stay WHITE or the line and the
  // words would differ in entries without an ink.
  const { ground, ink = WHITE } = sticker;
  // The inner ellipse is 70 smaller in both directions, which leaves 35 between the two outlines
  // on either side. Its null fill lets the ground show through.
  const plate = over(
    ellipse(760, 480, { fill: ground, ...STICKER }),
    ellipse(690, 410, { fill: null, stroke: line(ink, 5) }),
  );
  return over(plate, wordsOf(sticker, 480));
}

export const oval = look(drawOval, [
  [
    'Farm Eggs',
    ['food', 'label'],
    {
      main: 'Farm Eggs',
      sub: 'HAPPY HENS',
      fonts: ['caprasimo', 'league-spartan-800'],
      ground: '#fff1cf',
      ink: BROWN,
    },
  ],
  [
    'Sealed With Love',
    ['love', 'mail'],
    {
      main: 'With love',
      sub: 'SEALED BY HAND',
      fonts: ['sacramento', 'josefin-sans-300'],
      ground: '#9c2f45',
    },
  ],
  [
    'Vegan Sticker',
    ['food', 'quality'],
    { main: 'Vegan', sub: 'AND DELICIOUS', fonts: ['righteous', 'poppins-800'], ground: GREEN },
  ],
  [
    'Organic Soap',
    ['beauty', 'handmade'],
    {
      main: 'Oat & Honey',
      sub: 'SOAP, CUT BY HAND',
      fonts: ['abril-fatface', 'jost-600'],
      ground: '#f3e3c8',
      ink: BROWN,
    },
  ],
  [
    'Marry Me Sticker',
    ['proposal', 'love'],
    {
      main: 'Marry me',
      sub: 'I BROUGHT A RING',
      fonts: ['dancing-script', 'montserrat-600'],
      ground: '#b3214f',
    },
  ],
]);

/** A square on its point. */
function drawDiamond(sticker: Sticker): Block {
  // Words get 420 of the 800, little more than half, because the shape narrows towards its upper
  // and lower points. A longer sub line is not fitted, so its length has to be kept short in the
  // entries.
  return over(lozenge(800, { fill: sticker.ground, radius: 40, ...STICKER }), wordsOf(sticker, 420));
}

export const diamondSticker = look(drawDiamond, [
  [
    'Baby On Board',
    ['baby', 'warning'],
    { main: 'Baby', sub: 'ON BOARD', fonts: ['baloo-800', 'fredoka-600'], ground: YELLOW, ink: INK },
  ],
  [
    'Slow Down',
    ['warning', 'garden'],
    {
      main: 'SLOW',
      sub: 'DUCKS CROSSING',
      fonts: ['archivo-black', 'barlow-condensed-600'],
      ground: ORANGE,
      ink: INK,
    },
  ],
  [
    'Snack Zone',
    ['food', 'funny'],
    { main: 'SNACKS', sub: 'AHEAD', fonts: ['russo-one', 'oswald-700'], ground: TEAL },
  ],
]);
