/*
 * Fills large lettering with a blend and stacks it with small print, further lines or a bar. Each
 * drawing function gives its main text a width to fit and hands the pieces to vstack with the gaps
 * between them. Where a size cap goes with the width, a short word stops growing at the cap and
 * may end up narrower than the width asked for.
 */
import { type Block, grad, line, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  CANDY,
  CORAL,
  FIRE,
  GOLD,
  GREY,
  INK,
  MINT,
  NIGHT,
  OCEAN,
  PEACH,
  RAINBOW,
  SUNSET,
  TEAL,
  VIOLET,
} from './colours.ts';

interface Big {
  /**
   * Each entry is fitted to 760 by itself, so CLUB gets larger letters than SUNSET and both end at
   * the same edges. There is no size cap here, so a very short entry becomes very tall.
   */
  lines: string[];
  font: string;
  /**
   * Spread anew for each line, so a line shows the whole blend instead of a slice of one that runs
   * through the stack.
   */
  colors: string[];
}

/** Large words as wide as each other, full of colour. */
const drawBig = ({ lines, font, colors }: Big): Block =>
  vstack(
    lines.map((line) => text(line, font, { fit: 760, gradient: grad(180, ...colors) })),
    { gap: 34 },
  );

export const big = look(drawBig, [
  ['Sunset Big', ['summer', 'travel'], { lines: ['SUNSET', 'CLUB'], font: 'archivo-black', colors: SUNSET }],
  ['Rainbow Big', ['kids', 'party'], { lines: ['HIP HIP', 'HOORAY!'], font: 'titan-one', colors: RAINBOW }],
  ['Ocean Big', ['summer', 'outdoors'], { lines: ['deep', 'breath'], font: 'fredoka-600', colors: OCEAN }],
  ['Violet Big', ['art', 'title'], { lines: ['DAY', 'DREAMER'], font: 'righteous', colors: VIOLET }],
  ['Fire Big', ['food', 'sport'], { lines: ['FIRED UP', 'AND HUNGRY'], font: 'anton', colors: FIRE }],
]);

interface Headed {
  /**
   * Fitted to a width of 720 with a cap of 360, so a very short word cannot outgrow the layout as
   * it could in drawBig.
   */
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  colors: string[];
}

/** A coloured word with a quiet line below. */
const drawHeaded = ({ main, sub, fonts: [face, small], colors }: Headed): Block =>
  vstack(
    [
      text(main, face, { fit: 720, maxSize: 360, gradient: grad(180, ...colors) }),
      text(sub, small, { size: 46, track: 160, color: GREY }),
    ],
    { gap: 44 },
  );

export const headed = look(drawHeaded, [
  [
    'Gold Heading',
    ['congratulations', 'quality'],
    { main: 'Golden', sub: 'FIFTY YEARS TOGETHER', fonts: ['playfair-900', 'montserrat-400'], colors: GOLD },
  ],
  [
    'Candy Heading',
    ['birthday', 'kids'],
    { main: 'Sweet 16', sub: 'AND A BIT CHEEKY', fonts: ['lobster', 'quicksand-500'], colors: CANDY },
  ],
  [
    'Mint Heading',
    ['garden', 'wellness'],
    { main: 'Fresh start', sub: 'ONE LEAF AT A TIME', fonts: ['caprasimo', 'jost-300'], colors: MINT },
  ],
  [
    'Night Heading',
    ['music', 'title'],
    {
      main: 'Midnight',
      sub: 'SONGS FOR THE DRIVE',
      fonts: ['bodoni-500', 'josefin-sans-300'],
      colors: NIGHT,
    },
  ],
  [
    'Sunset Heading',
    ['love', 'wedding'],
    { main: 'Golden hour', sub: 'DINNER ON THE BEACH', fonts: ['pacifico', 'raleway-300'], colors: SUNSET },
  ],
]);

interface Kicker {
  top: string;
  main: string;
  fonts: [main: string, small: string];
  colors: string[];
}

/** A small line, a large coloured one, and a bar. */
function drawKicker({ top, main, fonts: [face, small], colors }: Kicker): Block {
  // One gradient value serves both the main line and the bar, so a change of colours reaches the
  // two together.
  const gradient = grad(180, ...colors);
  const words = [
    text(top, small, { size: 50, track: 200, color: INK }),
    text(main, face, { fit: 700, gradient }),
  ];
  // Three blocks have two gaps between them: 36 from the small line to the main one, 42 from there
  // to the bar. The bar's radius of 8 is half of its height of 16, which rounds the ends fully.
  return vstack([...words, rect(280, 16, { radius: 8, gradient })], { gap: [36, 42] });
}

export const kicker = look(drawKicker, [
  [
    'Kicker Summer Sale',
    ['sale', 'summer'],
    { top: 'ENDS SUNDAY', main: 'Summer sale', fonts: ['poppins-800', 'poppins-500'], colors: CORAL },
  ],
  [
    'Kicker Launch',
    ['new', 'business'],
    { top: 'FINALLY', main: 'We’re live', fonts: ['league-spartan-800', 'jost-300'], colors: PEACH },
  ],
  [
    'Kicker Workshop',
    ['school', 'handmade'],
    { top: 'SATURDAY AT TEN', main: 'Workshop', fonts: ['dm-serif-display', 'montserrat-400'], colors: TEAL },
  ],
]);

interface Outlined {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  colors: string[];
}

/** Letters with a dark edge, coloured from top to bottom. */
function drawOutlined({ main, sub, fonts: [face, small], colors }: Outlined): Block {
  // The dark stroke keeps light fills readable, such as the yellow #ffe14d in Outlined Comic,
  // which would fade on a pale page without it.
  const word = text(main, face, {
    fit: 740,
    maxSize: 360,
    gradient: grad(270, ...colors),
    stroke: line(INK, 12),
  });
  return vstack([word, text(sub, small, { size: 54, track: 80, color: INK })], { gap: 46 });
}

export const outlined = look(drawOutlined, [
  [
    'Outlined Comic',
    ['kids', 'funny'],
    {
      main: 'Kaboom!',
      sub: 'SAID THE POPCORN',
      fonts: ['bangers', 'barlow-condensed-600'],
      colors: ['#ffe14d', '#ff5a36'],
    },
  ],
  [
    'Outlined Retro',
    ['music', 'party'],
    {
      main: 'Disco',
      sub: 'SHOES ON, LIGHTS OFF',
      fonts: ['chango', 'righteous'],
      colors: ['#ffd24a', '#ff5fa2'],
    },
  ],
  [
    'Outlined Arcade',
    ['kids', 'birthday'],
    {
      main: 'PLAYER 2',
      sub: 'IS ON THE WAY',
      fonts: ['russo-one', 'space-mono'],
      colors: ['#6ff0d8', '#4a7dff'],
    },
  ],
  [
    'Outlined Pop',
    ['music', 'social'],
    {
      main: 'Encore!',
      sub: 'ONE MORE SONG',
      fonts: ['shrikhand', 'poppins-500'],
      colors: ['#ff9ac4', '#8f5bff'],
    },
  ],
]);
