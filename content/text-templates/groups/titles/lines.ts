/*
 * Builds titles out of lines of text alone, with no rules, discs or frames. Most of the variety
 * comes from how a line gets its size: `fit` scales it to a width, `maxSize` stops that growth,
 * and a plain `size` lets the width follow the words. The draw functions return one `vstack`, and
 * the exports pass them to `look` with rows of a name, tags and values. Rows of the looks wrapped
 * in `carded` may add a `ground`, which the draw functions don't read.
 */
import { type Block, line, pad, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { BLUE, GREEN, GREY, INK, ORANGE, PINK, PURPLE, RED } from './colours.ts';

/**
 * Both lines are fitted to 740 with no upper size, so their widths match while their heights
 * differ. In one font, a word with half the letters comes out about twice as high.
 */
interface Pair {
  first: string;
  second: string;
  /**
   * Matched to the words by position: the first font belongs to `first`, the second to `second`.
   * The accent colours the second line only.
   */
  fonts: [first: string, second: string];
  accent?: string;
}

/** Two lines as wide as each other. */
const drawPair = ({ first, second, fonts, accent = RED }: Pair): Block =>
  vstack(
    [text(first, fonts[0], { fit: 740, color: INK }), text(second, fonts[1], { fit: 740, color: accent })],
    {
      gap: 32,
    },
  );

/**
 * The height of the pair depends on the words, so try a new row with its real text. A very short
 * word here grows until it fills the full width.
 */
export const pair = look(drawPair, [
  [
    'Weekend Market',
    ['shop', 'title'],
    { first: 'WEEKEND', second: 'Market', fonts: ['archivo-black', 'lobster'] },
  ],
  [
    'Summer Reading',
    ['school', 'summer', 'title'],
    { first: 'Summer', second: 'READING', fonts: ['playfair-italic', 'playfair-900'], accent: ORANGE },
  ],
  [
    'Open Garden',
    ['garden', 'invitation'],
    { first: 'OPEN', second: 'Garden Day', fonts: ['league-spartan-800', 'pacifico'], accent: GREEN },
  ],
  [
    'Winter Concert',
    ['music', 'christmas'],
    { first: 'Winter', second: 'CONCERT', fonts: ['great-vibes', 'cinzel-500'], accent: BLUE },
  ],
  [
    'Baking Class',
    ['bakery', 'school'],
    { first: 'THE BAKING', second: 'CLASS', fonts: ['bebas-neue', 'bebas-neue'] },
  ],
]);

/**
 * Both lines have a width and a largest size. The headline aims at 740 but stops at 320, and the
 * small line aims at 720 but stops at 60, so short text stays narrow and long text shrinks to stay
 * within the width.
 */
interface Tagline {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  /**
   * Colours the headline; the line below stays grey.
   */
  ink?: string;
}

/** A headline and one line that explains it. */
const drawTagline = ({ main, sub, fonts: [face, small], ink = INK }: Tagline): Block =>
  vstack(
    [
      text(main, face, { fit: 740, maxSize: 320, color: ink }),
      text(sub, small, { fit: 720, maxSize: 60, track: 60, color: GREY }),
    ],
    { gap: 40 },
  );

/**
 * Only the row with a `ground` sets its own card colour, and it leaves out `ink`, so its headline
 * falls back to INK.
 */
export const tagline = look(carded(drawTagline), [
  [
    'Photo Album',
    ['title', 'family'],
    { main: 'Our Year', sub: 'EVERYTHING WE KEPT', fonts: ['dm-serif-display', 'montserrat-400'] },
  ],
  [
    'City Guide',
    ['travel', 'title'],
    { main: 'Lisbon', sub: 'THREE DAYS ON FOOT', fonts: ['abril-fatface', 'josefin-sans-300'], ink: BLUE },
  ],
  [
    'Recipe Book',
    ['food', 'title'],
    { main: 'Leftovers', sub: 'FORTY SECOND CHANCES', fonts: ['caprasimo', 'quicksand-500'], ink: ORANGE },
  ],
  [
    'Yearbook',
    ['school', 'graduation', 'title'],
    {
      main: 'YEARBOOK',
      sub: 'WE SURVIVED THE LUNCHES',
      fonts: ['alfa-slab-one', 'roboto-slab-700'],
      ink: PURPLE,
    },
  ],
  [
    'Zine',
    ['art', 'title'],
    {
      main: 'PAPERCUT',
      sub: 'A SMALL PAPER ABOUT PAPER',
      fonts: ['rubik-mono-one', 'space-mono'],
      ground: '#fff0b3',
    },
  ],
  [
    'Travel Diary',
    ['travel', 'summer', 'title'],
    {
      main: 'Postcards',
      sub: 'WE FORGOT TO SEND',
      fonts: ['kaushan-script', 'barlow-condensed-600'],
      ink: GREEN,
    },
  ],
]);

/**
 * The accent goes to the small line on top, while the headline stays in INK. The small line has a
 * fixed size of 52 and is not held to the width of 720 that the headline is fitted to, so it
 * should be kept short.
 */
interface Kicker {
  top: string;
  main: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** A small line above a headline of two lines. */
const drawKicker = ({ top, main, fonts: [face, small], accent = RED }: Kicker): Block =>
  vstack(
    [
      text(top, small, { size: 52, track: 80, color: accent }),
      text(main, face, { fit: 720, align: 'left', lineHeight: 0.92, color: INK }),
    ],
    { gap: 42, align: 'left' },
  );

/**
 * The headlines carry their own line breaks, since the draw function asks for a width to fit and
 * not for wrapping. Without the `\n` the same words would be fitted as one long, much smaller
 * line.
 */
export const kicker = look(carded(drawKicker), [
  [
    'Local News',
    ['title', 'text'],
    { top: 'LOCAL NEWS', main: 'Cat elected\nmayor again', fonts: ['playfair-900', 'work-sans-500'] },
  ],
  [
    'How To',
    ['title', 'list'],
    { top: 'HOW TO', main: 'Leave a party\nquietly', fonts: ['dm-sans-700', 'dm-sans-400'], accent: BLUE },
  ],
  [
    'Interview',
    ['title', 'about'],
    { top: 'INTERVIEW', main: 'A talk with\nthe baker', fonts: ['lora-700', 'lato-700'], accent: GREEN },
  ],
  [
    'New Season',
    ['new', 'shop', 'title'],
    {
      top: 'NEW SEASON',
      main: 'Coats that\nhug back',
      fonts: ['poppins-800', 'poppins-300'],
      ground: '#fdeaf2',
      accent: PINK,
    },
  ],
]);

/**
 * The outer lines share the small font, size 84 and INK, so the eye reads them as one phrase
 * around the large word. The large word is fitted to 720 and stops at 320; without that stop a
 * word as short as SOUP could grow far higher than the lines around it.
 */
interface Sandwich {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** A large word between two small ones. */
const drawSandwich = ({ top, main, bottom, fonts: [face, small], accent = RED }: Sandwich): Block =>
  vstack(
    [
      text(top, small, { size: 84, color: INK }),
      text(main, face, { fit: 720, maxSize: 320, color: accent }),
      text(bottom, small, { size: 84, color: INK }),
    ],
    { gap: 38 },
  );

/**
 * The three texts read as one sentence from top to bottom, so a new row should make sense when
 * read straight through.
 */
export const sandwich = look(drawSandwich, [
  [
    'Night Of Soup',
    ['food', 'party', 'title'],
    {
      top: 'the great',
      main: 'SOUP',
      bottom: 'evening',
      fonts: ['bowlby-one', 'lora-italic'],
      accent: ORANGE,
    },
  ],
  [
    'Art Of Doing',
    ['wellness', 'title'],
    {
      top: 'the art of',
      main: 'Resting',
      bottom: 'without guilt',
      fonts: ['shrikhand', 'jost-300'],
      accent: GREEN,
    },
  ],
  [
    'Day At Sea',
    ['travel', 'title'],
    {
      top: 'one day',
      main: 'AT SEA',
      bottom: 'with my father',
      fonts: ['anton', 'cormorant-italic'],
      accent: BLUE,
    },
  ],
  [
    'Return Of Socks',
    ['funny', 'title'],
    {
      top: 'the return of',
      main: 'The Sock',
      bottom: 'part two',
      fonts: ['creepster', 'special-elite'],
      accent: PURPLE,
    },
  ],
]);

/**
 * Takes any number of lines. Line `index` is padded on the left by 80 times its index, giving 0,
 * 80 and 160 for three lines, and a fourth would start at 240. The stack has to be aligned left,
 * as centring would shift the lines by their own widths and spoil the even steps. Colours
 * alternate: odd indexes take the accent, so of STEP, BY STEP and BY CAKE only BY STEP gets it.
 */
interface Stepped {
  lines: string[];
  font: string;
  accent?: string;
}

/** Each line a step further in. */
const drawStepped = ({ lines, font, accent = RED }: Stepped): Block =>
  vstack(
    lines.map((each, index) =>
      pad(
        text(each, font, { size: 150, align: 'left', color: index % 2 ? accent : INK }),
        0,
        0,
        0,
        80 * index,
      ),
    ),
    { gap: 26, align: 'left' },
  );

/**
 * The size is fixed at 150, so the width of the look is set by the line that reaches furthest once
 * its step is added. A long last line costs the most room.
 */
export const stepped = look(carded(drawStepped), [
  [
    'Step By Step',
    ['title', 'motivation'],
    { lines: ['STEP', 'BY STEP', 'BY CAKE'], font: 'league-spartan-800' },
  ],
  [
    'Up And Away',
    ['travel', 'title'],
    { lines: ['up', 'and away'], font: 'fredoka-600', ground: '#e4edfd', accent: BLUE },
  ],
  [
    'Slow Road',
    ['outdoors', 'title'],
    { lines: ['Take', 'the slow', 'road'], font: 'playfair-500', accent: GREEN },
  ],
]);

/**
 * The word is drawn three times at the same width of 700. Index 0 is falsy and gives the solid
 * copy in `color`; 1 and 2 give copies with a white fill and an outline of 7 in that colour. Font
 * and width are the same for all three, so the letters stand exactly below each other.
 */
interface Echo {
  word: string;
  font: string;
  color?: string;
}

/** A word and its outlines below it. */
const drawEcho = ({ word, font, color = INK }: Echo): Block =>
  vstack(
    [0, 1, 2].map((index) =>
      text(word, font, {
        fit: 700,
        ...(index ? { color: WHITE_INSIDE, stroke: line(color, 7) } : { color }),
      }),
    ),
    { gap: 30 },
  );

/** The paper shows through. */
const WHITE_INSIDE = '#ffffff';

/**
 * This call has to stay below WHITE_INSIDE. `drawEcho` reads that constant only when it runs, so
 * it may be written above it, but drawing before the constant is set would throw.
 */
export const echo = look(drawEcho, [
  ['Echo Loud', ['music', 'title'], { word: 'LOUDER', font: 'anton' }],
  ['Echo Again', ['party', 'title'], { word: 'AGAIN', font: 'archivo-black', color: PINK }],
  ['Echo Hello', ['welcome', 'social'], { word: 'HELLO', font: 'montserrat-900', color: BLUE }],
]);
