/*
 * Turns a few words, font names and colours into finished title blocks. The draw functions make
 * text blocks first, then stack them, set them side by side or lay them over a shape; where a rule
 * depends on the text, its length is read from the finished block. The draw functions keep no
 * state between calls. Each export hands one of them to `look` with rows of a name, tags and the
 * values to draw. Where `carded` wraps the function, a row may also give a `ground`, which the
 * draw function itself neither declares nor reads.
 */
import {
  type Block,
  circle,
  framed,
  hstack,
  over,
  rect,
  rule,
  text,
  turn,
  vrule,
  vstack,
} from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { BLUE, GREEN, GREY, INK, ORANGE, PINK, PURPLE, RED, WHITE, YELLOW } from './colours.ts';

/**
 * Two fonts serve three texts: the small one sets both the line above and the line below the
 * headline. The headline is fitted to 700 wide but its size stops at 220, so a short title can end
 * up narrower than 700. The three gaps belong to the spaces between four rows, so a change in the
 * number of rows needs a change in that list too.
 */
interface Chapter {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  /**
   * Colours the short rule and the headline together; the two small lines stay grey whatever is
   * given here.
   */
  accent?: string;
}

/** How a chapter begins. */
const drawChapter = ({ top, main, sub, fonts: [face, small], accent = INK }: Chapter): Block =>
  vstack(
    [
      text(top, small, { size: 50, track: 180, color: GREY }),
      rule(140, 7, accent),
      text(main, face, { fit: 700, maxSize: 220, color: accent }),
      text(sub, small, { size: 52, color: GREY }),
    ],
    { gap: [38, 46, 38] },
  );

/**
 * The first row leaves out both `ground` and `accent`, so it takes the headline colour from the
 * default, INK. `ground` passes the type check only because of `carded`; without that wrapper the
 * other rows would not compile.
 */
export const chapter = look(carded(drawChapter), [
  [
    'Chapter One',
    ['title', 'text'],
    { top: 'CHAPTER ONE', main: 'The Letter', sub: 'that came on a Sunday', fonts: ['prata', 'lora'] },
  ],
  [
    'Part Two',
    ['title', 'school'],
    {
      top: 'PART TWO',
      main: 'Long Division',
      sub: 'and short tempers',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      ground: '#e8edfb',
      accent: BLUE,
    },
  ],
  [
    'Act Three',
    ['title', 'art'],
    {
      top: 'ACT THREE',
      main: 'Everyone Bows',
      sub: 'except the dog',
      fonts: ['cinzel-500', 'cormorant-500'],
      ground: '#f8eeee',
      accent: '#8c1f2b',
    },
  ],
  [
    'Lesson Five',
    ['title', 'school'],
    {
      top: 'LESSON FIVE',
      main: 'Butter First',
      sub: 'then everything else',
      fonts: ['caprasimo', 'nunito-700'],
      ground: '#fdf0e2',
      accent: ORANGE,
    },
  ],
]);

/** The second line on a marker. */
function drawMarked({
  first,
  second,
  font,
  mark = YELLOW,
}: {
  first: string;
  second: string;
  font: string;
  mark?: string;
}): Block {
  // The frame is made around the text block, so the marker grows with the word and needs no width
  // of its own.
  const word = framed(text(second, font, { size: 150, color: INK }), [28, 34], { fill: mark });
  // Left alignment lines up the edge of the marker, not its letters, with the first line. The
  // second line therefore begins a little further in, by the side padding of the frame.
  return vstack([text(first, font, { size: 150, color: INK }), word], { gap: 26, align: 'left' });
}

/**
 * `mark` is the strip behind the second line and `ground` the colour behind the whole look, so the
 * two must differ for the strip to show.
 */
export const marked = look(carded(drawMarked), [
  ['Big News', ['new', 'title'], { first: 'We have', second: 'big news', font: 'poppins-800' }],
  [
    'Read This',
    ['text', 'title'],
    { first: 'Please', second: 'read this', font: 'work-sans-500', ground: '#fff3f5', mark: '#ffb8c9' },
  ],
  [
    'Study Notes',
    ['school', 'title'],
    { first: 'Notes for', second: 'Friday', font: 'baloo-800', ground: '#f1f9f3', mark: '#b9ecc8' },
  ],
]);

interface Numbered {
  number: string;
  main: string;
  sub: string;
  /**
   * The number uses the headline font as well, so a face chosen here needs good figures as well as
   * good letters.
   */
  fonts: [main: string, small: string];
  accent?: string;
}

/** A large number, a line and a title. */
function drawNumbered({ number, main, sub, fonts: [face, small], accent = RED }: Numbered): Block {
  // Built before the rest because its height decides the length of the upright rule. The title is
  // not fitted to a width: its size stays at 110, and line breaks have to be written into `main`.
  const words = vstack(
    [
      text(main, face, { size: 110, align: 'left', lineHeight: 0.95, color: INK }),
      text(sub, small, { size: 48, color: GREY }),
    ],
    { gap: 36, align: 'left' },
  );
  // A fixed size, not a fitted one: a number of two figures keeps its height and takes more room
  // across, which pushes the rule and the words to the right.
  const figure = text(number, face, { size: 300, color: accent });
  // The rule is 40 longer than the words beside it, so words 260 high get a rule of 300. It does
  // not look at the figure, whose height hardly changes from row to row.
  return hstack([figure, vrule(words.height + 40, 8, INK), words], { gap: 44 });
}

export const numbered = look(carded(drawNumbered), [
  [
    'Reason One',
    ['list', 'title'],
    {
      number: '1',
      main: 'Eat\nbreakfast',
      sub: 'twice, if needed',
      fonts: ['archivo-black', 'inter-400'],
      ground: '#ffe9e6',
    },
  ],
  [
    'Tip Seven',
    ['list', 'title'],
    {
      number: '7',
      main: 'Measure\nonce',
      sub: 'and regret later',
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      ground: '#e6ecfb',
      accent: BLUE,
    },
  ],
  [
    'Rule Three',
    ['school', 'title'],
    {
      number: '3',
      main: 'Share the\ncrayons',
      sub: 'even the blue one',
      fonts: ['fredoka-600', 'fredoka-600'],
      ground: '#e3f4ec',
      accent: GREEN,
    },
  ],
]);

/** One word on the left, two on the right. */
function drawSplit({
  main,
  first,
  second,
  fonts: [face, small],
  accent = RED,
}: {
  main: string;
  first: string;
  second: string;
  /**
   * The large word takes the first font and both side lines take the second. Only the first side
   * line gets the accent, which it shares with the rule.
   */
  fonts: [string, string];
  accent?: string;
}): Block {
  // The size is fixed, so a longer word makes the whole look wider instead of shrinking to fit.
  // The rows keep to three or four letters.
  const word = text(main, face, { size: 240, color: INK });
  const side = vstack(
    [text(first, small, { size: 84, color: accent }), text(second, small, { size: 84, color: INK })],
    { gap: 24, align: 'left' },
  );
  // The rule follows the taller neighbour. With a word 240 high and side lines of 190 it is 240;
  // if the side lines grew to 260 it would be 260, so it is not shorter than either block.
  return hstack([word, vrule(Math.max(word.height, side.height), 7, accent), side], { gap: 40 });
}

export const split = look(carded(drawSplit), [
  [
    'Jazz On Friday',
    ['music', 'title'],
    {
      main: 'Jazz',
      first: 'on Fridays',
      second: 'from nine',
      fonts: ['abril-fatface', 'jost-300'],
      ground: '#fdeeda',
    },
  ],
  [
    'Film Club',
    ['party', 'title'],
    {
      main: 'FILM',
      first: 'club with',
      second: 'popcorn',
      fonts: ['staatliches', 'oswald-400'],
      ground: '#f0e9fc',
      accent: PURPLE,
    },
  ],
  [
    'Tea For Two',
    ['drinks', 'title'],
    {
      main: 'Tea',
      first: 'for two',
      second: 'or ten',
      fonts: ['playfair-900', 'lora-italic'],
      ground: '#e8f3ec',
      accent: GREEN,
    },
  ],
]);

/** A headline on a short thick bar. */
const drawUnderlined = ({
  main,
  sub,
  fonts: [face, small],
  accent = RED,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  accent?: string;
}): Block =>
  vstack(
    [
      text(main, face, { fit: 680, maxSize: 190, align: 'left', lineHeight: 0.95, color: INK }),
      rule(200, 18, accent),
      text(sub, small, { size: 54, color: GREY }),
    ],
    { gap: [44, 38], align: 'left' },
  );

/**
 * There is no `carded` here, so a row can't give a `ground`. The `\n` in each headline splits it
 * in two, and the block is fitted to 680 wide with a size of at most 190.
 */
export const underlined = look(drawUnderlined, [
  [
    'Annual Report',
    ['business', 'title'],
    { main: 'Annual\nreport', sub: 'now with pictures', fonts: ['inter-700', 'inter-400'], accent: BLUE },
  ],
  [
    'House Rules',
    ['home', 'title'],
    { main: 'House\nrules', sub: 'rule one: the dog decides', fonts: ['league-spartan-800', 'jost-300'] },
  ],
  [
    'Moving Day',
    ['home', 'new', 'title'],
    {
      main: 'Moving\nday',
      sub: 'pizza for strong arms',
      fonts: ['montserrat-900', 'montserrat-400'],
      accent: ORANGE,
    },
  ],
]);

/** Three lines in three fonts, all of one width. */
const drawBlock = ({
  lines,
  fonts,
  accent = RED,
}: {
  /**
   * Exactly three, because the fonts are matched to the lines by position and the middle line,
   * index 1, is the one that takes the accent.
   */
  lines: [string, string, string];
  fonts: [string, string, string];
  accent?: string;
}): Block =>
  vstack(
    lines.map((each, index) => text(each, fonts[index]!, { fit: 700, color: index === 1 ? accent : INK })),
    { gap: 30 },
  );

/**
 * The lines are fitted to 700 with no upper size, so in one font a short line comes out taller
 * than a long one. This is what makes the middle word large: nothing sets its height directly, and
 * a very short word would make the block very high.
 */
export const threeLines = look(drawBlock, [
  [
    'Great Cake Race',
    ['party', 'bakery', 'title'],
    {
      lines: ['THE GREAT', 'Cake', 'RACE 2027'],
      fonts: ['oswald-700', 'lobster', 'oswald-700'],
      accent: PINK,
    },
  ],
  [
    'Neighbours Party',
    ['party', 'invitation'],
    {
      lines: ['BRING A CHAIR', 'Street', 'PARTY'],
      fonts: ['bebas-neue', 'shrikhand', 'bebas-neue'],
      accent: ORANGE,
    },
  ],
  [
    'Best Of Grandma',
    ['family', 'food', 'title'],
    {
      lines: ['the best of', 'GRANDMA', 'on forty plates'],
      fonts: ['satisfy', 'alfa-slab-one', 'satisfy'],
      accent: GREEN,
    },
  ],
]);

/** A word across a disc, as on a record sleeve. */
function drawSleeve({
  main,
  sub,
  fonts: [face, small],
  ground,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  /**
   * Fills the disc itself and is read by the draw function, unlike the `ground` of the carded
   * looks. It has no default, and the text on it is white, so it has to be dark enough to read
   * against.
   */
  ground: string;
}): Block {
  const word = text(main, face, { fit: 480, maxSize: 175, lineHeight: 0.95, color: WHITE });
  // Not fitted, so a long `sub` is not held inside the disc. The rows use at most eleven
  // characters.
  const label = text(sub, small, { size: 52, track: 60, color: WHITE });
  return over(
    circle(700, { fill: ground }),
    vstack([word, rect(90, 8, { fill: WHITE }), label], { gap: 42 }),
  );
}

export const sleeve = look(drawSleeve, [
  [
    'Side A',
    ['music', 'title'],
    { main: 'Side A', sub: 'LOUD ONES', fonts: ['righteous', 'righteous'], ground: INK },
  ],
  [
    'Blue Hour',
    ['art', 'music', 'title'],
    { main: 'Blue\nHour', sub: 'PHOTOGRAPHS', fonts: ['dm-serif-display', 'tenor-sans'], ground: '#1f3f8f' },
  ],
  [
    'Red Carpet',
    ['party', 'title'],
    {
      main: 'The Big\nNight',
      sub: 'WEAR SHOES',
      fonts: ['abril-fatface', 'josefin-sans-300'],
      ground: '#b3201f',
    },
  ],
]);

/** A strip with a word, stuck on a headline. */
function drawTaped({
  main,
  strip,
  fonts: [face, small],
  color,
}: {
  main: string;
  strip: string;
  fonts: [string, string];
  color: string;
}): Block {
  // Fitted to 720 wide but stopped at size 330, so a short word such as FINAL may stay narrower
  // than a long one.
  const word = text(main, face, { fit: 720, maxSize: 330, color: INK });
  // The text is framed first and turned afterwards, so strip and letters tilt as one piece.
  // Turning only the text would leave it crooked inside a level strip.
  const label = turn(framed(text(strip, small, { size: 66, color: WHITE }), [24, 34], { fill: color }), -4);
  // The negative gap pulls the strip up by 14 into the box of the headline, which makes it look
  // stuck on and not set below.
  return vstack([word, label], { gap: -14 });
}

export const taped = look(drawTaped, [
  [
    'Not Cancelled',
    ['party', 'title'],
    { main: 'PICNIC', strip: 'rain or shine', fonts: ['archivo-black', 'caveat-700'], color: GREEN },
  ],
  [
    'Sold Out Strip',
    ['music', 'title'],
    { main: 'CONCERT', strip: 'sold out, sorry', fonts: ['anton', 'permanent-marker'], color: RED },
  ],
  [
    'Final Draft',
    ['business', 'funny'],
    { main: 'FINAL', strip: 'version 14', fonts: ['rubik-mono-one', 'special-elite'], color: BLUE },
  ],
]);
