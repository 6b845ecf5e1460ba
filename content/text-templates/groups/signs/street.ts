/*
 * Draws street names, warning diamonds, round signs, signposts and exit signs. Each draw function
 * sets its words on a shape that is either sized from the words or fixed beforehand, and returns a
 * single block. look pairs the function with rows that hold a name, a list of words and the
 * settings to draw with, and its result is what gets exported. The drawings do not call one
 * another, so the numbers inside one can change without touching the rest.
 */
import {
  type Block,
  circle,
  framed,
  hstack,
  line,
  lozenge,
  over,
  rect,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, BROWN, GREEN, INK, NAVY, onPlate, RED, TEAL, WHITE, YELLOW } from './parts.ts';

interface Sign {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
}

/**
 * The name is scaled towards the width in fit but stops at size 200, so a short name may stay
 * narrower. The line below keeps size 50 whatever its length.
 */
const wordsOf = ({ main, sub, fonts: [face, small], ink = WHITE }: Sign, fit: number, gap = 30): Block =>
  vstack(
    [
      text(main, face, { fit, maxSize: 200, color: ink }),
      text(sub, small, { size: 50, track: 80, color: ink }),
    ],
    { gap },
  );

/** The name of a street, with a line inside its edge. */
function drawStreet(sign: Sign): Block {
  // The inner line takes the ink of the words. The fallback to white is repeated here because the
  // default in wordsOf holds only inside that function; change both together or line and words
  // will differ.
  const double = { inset: 14, radius: 12, stroke: line(sign.ink ?? WHITE, 5) };
  return framed(wordsOf(sign, 620), [62, 76], { fill: sign.ground, radius: 22, double });
}

export const street = look(drawStreet, [
  [
    'Lazy Lane',
    ['sign', 'home'],
    {
      main: 'Lazy Lane',
      sub: 'NO THROUGH WORRIES',
      fonts: ['league-spartan-800', 'jost-600'],
      ground: GREEN,
    },
  ],
  [
    'Grandma Street',
    ['family', 'sign'],
    { main: 'GRANDMA ST', sub: 'COOKIES NEXT LEFT', fonts: ['oswald-700', 'oswald-400'], ground: BLUE },
  ],
  [
    'Beach Road',
    ['summer', 'travel'],
    { main: 'Beach Road', sub: 'BARE FEET ONLY', fonts: ['pacifico', 'quicksand-500'], ground: TEAL },
  ],
  [
    'Rue Du Pain',
    ['bakery', 'sign'],
    {
      main: 'Rue du Pain',
      sub: 'FOLLOW YOUR NOSE',
      fonts: ['playfair-900', 'josefin-sans-300'],
      ground: NAVY,
    },
  ],
  [
    'Driveway Street',
    ['no parking', 'home'],
    {
      main: 'NO PARKING',
      sub: 'THIS IS A DRIVEWAY',
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      ground: '#b3262b',
    },
  ],
]);

/** Yellow and on its point: look out. */
function drawWarning({
  main,
  font,
  ground = YELLOW,
}: {
  main: string;
  font: string;
  ground?: string;
}): Block {
  // The dark edge is what the smaller diamond leaves uncovered: (820 - 770) / 2 = 25 at each
  // point. The smaller one has to come second, or the dark one would hide it.
  const plate = over(lozenge(820, { fill: INK, radius: 44 }), lozenge(770, { fill: ground, radius: 34 }));
  // A diamond has its full width only at the middle, so words fit when their width and height
  // together stay under 770. Two lines at the top size are about 2 × 140 × 0.95 = 266 high, and
  // 450 + 266 = 716 still fits; a third line at that size would not.
  return over(plate, text(main, font, { fit: 450, maxSize: 140, lineHeight: 0.95, color: INK }));
}

export const warning = look(drawWarning, [
  ['Ducks Crossing', ['warning', 'garden'], { main: 'DUCKS\nCROSSING', font: 'archivo-black' }],
  ['Toys Ahead', ['warning', 'kids'], { main: 'TOYS\nON FLOOR', font: 'league-spartan-800' }],
  ['Low Coffee', ['warning', 'coffee'], { main: 'LOW\nCOFFEE', font: 'bebas-neue', ground: '#ff9a3d' }],
  ['Slow Grandpa', ['warning', 'funny'], { main: 'GRANDPA\nPARKING', font: 'barlow-condensed-600' }],
  [
    'Witch Crossing',
    ['halloween', 'warning'],
    { main: 'WITCH\nCROSSING', font: 'staatliches', ground: '#ff9a3d' },
  ],
  ['Kids Parking', ['sign', 'kids'], { main: 'STROLLER\nPARKING', font: 'dm-sans-700', ground: '#8fd0f5' }],
  [
    'No Parking Diamond',
    ['no parking', 'warning'],
    { main: 'NO\nPARKING', font: 'oswald-700', ground: '#ff8a5c' },
  ],
]);

/** A round sign with a thick ring. */
function drawRound({
  main,
  sub,
  fonts: [face, small],
  ring = RED,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  ring?: string;
}): Block {
  // The white disc leaves a ring of (720 - 590) / 2 = 65.
  const plate = over(circle(720, { fill: ring }), circle(590, { fill: WHITE }));
  // Only the main word is fitted to the disc. The line under it has a fixed size, so its text has
  // to be short enough by itself.
  const words = [
    text(main, face, { fit: 420, maxSize: 220, color: INK }),
    text(sub, small, { size: 54, track: 40, color: INK }),
  ];
  return over(plate, vstack(words, { gap: 30 }));
}

export const roundSign = look(drawRound, [
  [
    'No Phones',
    ['sign', 'food'],
    { main: 'NO', sub: 'PHONES HERE', fonts: ['archivo-black', 'work-sans-500'] },
  ],
  [
    'Yes Dogs',
    ['sign', 'shop'],
    { main: 'DOGS', sub: 'YES, PLEASE', fonts: ['baloo-800', 'fredoka-600'], ring: GREEN },
  ],
  [
    'No Smoking',
    ['sign', 'warning'],
    { main: 'NO', sub: 'SMOKING, THANKS', fonts: ['archivo-black', 'barlow-condensed-600'] },
  ],
  [
    'Free Wifi',
    ['wifi', 'sign', 'coffee', 'free'],
    { main: 'WIFI', sub: 'FREE, LIKE AIR', fonts: ['righteous', 'league-spartan-800'], ring: '#1f5fbf' },
  ],
  [
    'No Parking',
    ['no parking', 'sign', 'warning'],
    { main: 'NO', sub: 'PARKING, SORRY', fonts: ['bowlby-one', 'oswald-400'], ring: '#c8272c' },
  ],
]);

interface Signpost {
  /**
   * Needs at least one row, because the boards take the largest width found here and Math.max of
   * nothing is -Infinity.
   */
  rows: [place: string, way: 'left' | 'right'][];
  font: string;
  /**
   * Used in turn and started again when they run out: two colours over three rows give first,
   * second, first. An empty list would leave the boards with an undefined fill.
   */
  colors: string[];
}

/** Where to go, board by board. */
function drawSignpost({ rows, font, colors }: Signpost): Block {
  const boards = rows.map(([place, way]) => {
    const words = text(place, font, { size: 78, color: WHITE });
    // The arrow has a font of its own, so the font of a look needs no arrow glyph.
    const arrow = text(way === 'left' ? '←' : '→', 'montserrat-600', { size: 80, color: WHITE });
    return hstack(way === 'left' ? [arrow, words] : [words, arrow], { gap: 36 });
  });
  // The contents are laid out and measured before any plate is made, since all boards share the
  // width of the widest plus 90. Contents of 300, 520 and 410 give three boards of 610.
  const width = Math.max(...boards.map((board) => board.width)) + 90;
  const signs = boards.map((board, index) =>
    over(rect(width, 124, { fill: colors[index % colors.length], radius: 12 }), board),
  );
  return vstack(signs, { gap: 18 });
}

export const signpost = look(drawSignpost, [
  [
    'Party Signpost',
    ['party', 'sign'],
    {
      rows: [
        ['Dance floor', 'right'],
        ['Cake', 'left'],
        ['Quiet corner', 'right'],
      ],
      font: 'lilita-one',
      colors: ['#d8456b', TEAL, '#6b3fd4'],
    },
  ],
  [
    'Wedding Signpost',
    ['wedding', 'sign'],
    {
      rows: [
        ['Ceremony', 'left'],
        ['Champagne', 'right'],
      ],
      font: 'cormorant-500',
      colors: ['#7b6a58'],
    },
  ],
  [
    'Farm Signpost',
    ['garden', 'sign'],
    {
      rows: [
        ['Strawberries', 'right'],
        ['Goats', 'left'],
        ['More goats', 'right'],
      ],
      font: 'caprasimo',
      colors: [BROWN, GREEN],
    },
  ],
]);

/** Marks the way out. */
function drawExit({ main, font, ground = GREEN }: { main: string; font: string; ground?: string }): Block {
  const row = hstack(
    [
      text(main, font, { size: 130, track: 40, color: WHITE }),
      text('→', 'inter-700', { size: 130, color: WHITE }),
    ],
    { gap: 50 },
  );
  // Nothing is fitted to a width here, so a longer word makes a longer sign and not smaller
  // letters.
  return onPlate(row, 120, 110, { fill: ground, radius: 14 });
}

export const exit = look(drawExit, [
  ['Exit To Garden', ['sign', 'garden'], { main: 'GARDEN', font: 'jost-600' }],
  ['To The Toilets', ['sign', 'party'], { main: 'TOILETS', font: 'oswald-700', ground: BLUE }],
  ['Way To Cake', ['sign', 'birthday'], { main: 'CAKE', font: 'russo-one', ground: RED }],
  [
    'Emergency Chocolate',
    ['funny', 'food'],
    { main: 'CHOCOLATE', font: 'barlow-condensed-600', ground: '#6b3a1f' },
  ],
  ['Egg Hunt Arrow', ['easter', 'sign'], { main: 'EGG HUNT', font: 'fredoka-600', ground: '#8a5fc0' }],
  [
    'Way To Restrooms',
    ['sign', 'restroom toilet bathroom'],
    { main: 'RESTROOMS', font: 'dm-sans-700', ground: '#1f3b70' },
  ],
]);
