/*
 * Draws words that look cut from paper and pasted down. Each draw function turns one options
 * object into a Block by setting words with text, laying them on paper shapes and stacking or
 * scattering the result, and look receives that function with rows of name, tags and options.
 * Fonts, papers and tilts are picked by position in a list, not at random. In the ransom, strip
 * and pasted sets the ink follows the paper: WHITE on members of DARK_PAPERS, INK on the rest.
 */
import {
  type Block,
  circle,
  drawing,
  gap,
  hstack,
  over,
  type Placed,
  rect,
  scatter,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLACK,
  CORAL,
  CREAM,
  DARK_PAPERS,
  INK,
  inTurn,
  KRAFT,
  LEMON,
  lift,
  LIGHT_PAPERS,
  MINT,
  NAVY,
  onPaper,
  PAPER,
  PINK,
  PLUM,
  RED,
  SKY,
  TEAL,
  TILT,
  WHITE,
} from './papers.ts';

/** Faces that look as if cut from different papers. */
const CUT_OUT = [
  'abril-fatface',
  'bevan',
  'rye',
  'archivo-black',
  'playfair-900',
  'bungee',
  'alfa-slab-one',
  'russo-one',
  'lobster',
  'titan-one',
];

/**
 * Fonts, papers and inks are all read with the letter's index, so papers and inks must match entry
 * by entry or a letter gets the ink meant for another paper.
 */
interface Letters {
  fonts: string[];
  papers: string[];
  inks: string[];
  size: number;
}

/** A word whose letters each have a scrap of their own. */
function scraps(word: string, { fonts, papers, inks, size }: Letters): Block {
  // Array.from splits by code point, so a character outside the basic plane stays whole. Spaces
  // count in the index too: in 'I LiKe' the L has index 2 and takes the third font.
  const letters = Array.from(word, (character, index) => {
    if (character === ' ') return gap(size * 0.3, size);
    const letter = text(character, inTurn(fonts, index), { size, color: inTurn(inks, index) });
    const width = Math.max(letter.width, letter.height * 0.8) + size * 0.32;
    const height = letter.height + size * 0.36;
    const scrap = rect(width, height, { fill: inTurn(papers, index), shadow: lift(5, 10), radius: 4 });
    // Scrap and letter are turned as one, so the letter stays straight on its own paper.
    return turn(over(scrap, letter), inTurn(TILT, index));
  });
  return hstack(letters, { gap: size * 0.07 });
}

interface Ransom {
  lines: string[];
  note: string;
  isDark?: boolean;
}

/** A letter from somebody who would rather stay unknown. */
function drawRansom({ lines, note, isDark = false }: Ransom): Block {
  const rows = lines.map((line, index) => {
    // Each row starts elsewhere in CUT_OUT. For HAPPY, BIRTH and DAY the starts are 5, 8 and 9, so
    // the rows open with bungee, lobster and titan-one.
    const start = (index * 3 + line.length) % CUT_OUT.length;
    const fonts = [...CUT_OUT.slice(start), ...CUT_OUT.slice(0, start)];
    // Light rows drop one more leading paper per row, so stacked rows don't repeat the same
    // colours in the same columns. BLACK and PAPER are added after the slice, which keeps the list
    // from running empty. Dark rows all start with the same paper.
    const papers = isDark ? [...DARK_PAPERS, LEMON] : [...LIGHT_PAPERS.slice(index), BLACK, PAPER];
    // Derived from papers after they are shifted, so both lists have equal length and order.
    const inks = papers.map((paper) => (DARK_PAPERS.includes(paper) ? WHITE : INK));
    return scraps(line, { fonts, papers, inks, size: 150 });
  });
  const typed = text(note, 'special-elite', { size: 56, color: INK });
  return vstack([...rows, onPaper(typed, 70, 44, PAPER, -2)], { gap: [10, 30, 30] });
}

/**
 * The map copies each draft and adds isCollage; as const keeps its type the literal true rather
 * than boolean.
 */
export const ransom = look(drawRansom, [
  ['Ransom Birthday', ['birthday', 'party'], { lines: ['HAPPY', 'BIRTH', 'DAY'], note: 'we have your cake' }],
  ['Ransom Hello', ['welcome', 'funny'], { lines: ['Hello'], note: 'we know you are home' }],
  ['Ransom Love', ['love'], { lines: ['I LiKe', 'YOU'], note: 'a secret admirer' }],
  ['Ransom Party', ['party', 'invitation'], { lines: ['PARTY'], note: 'come alone, or don’t', isDark: true }],
  ['Ransom Sale', ['sale', 'shop'], { lines: ['SALE'], note: 'leave the money at the till' }],
  ['Ransom Secret', ['party', 'birthday'], { lines: ['SHHH'], note: 'it is a surprise', isDark: true }],
  ['Ransom Mixed Sizes', ['music', 'title'], { lines: ['LouD', 'MuSiC'], note: 'neighbours, be warned' }],
  [
    'Ransom Two Lines',
    ['family', 'home'],
    { lines: ['CLeaN', 'YOUR', 'ROOM'], note: 'or the teddy gets it' },
  ],
]).map((draft) => ({ ...draft, isCollage: true as const }));

/** Strips of paper with a line each. */
function drawStrips({ lines, font, papers }: { lines: string[]; font: string; papers: string[] }): Block {
  const strips = lines.map((line, index) => {
    const paper = inTurn(papers, index);
    const words = text(line, font, { size: 110, color: DARK_PAPERS.includes(paper) ? WHITE : INK });
    // The remainder repeats the four angles, so a fifth strip would lean by -3 like the first.
    return onPaper(words, 80, 70, paper, [-3, 2, -1.5, 3][index % 4]);
  });
  return vstack(strips, { gap: 10 });
}

export const strips = look(drawStrips, [
  [
    'Strips Typed',
    ['quote', 'text'],
    { lines: ['some days', 'need more', 'butter'], font: 'courier-prime', papers: [PAPER, CREAM] },
  ],
  [
    'Strips Notice',
    ['sign', 'warning'],
    { lines: ['PLEASE', 'FEED', 'THE CAT'], font: 'oswald-700', papers: [RED, BLACK] },
  ],
  [
    'Strips Pastel',
    ['baby', 'welcome'],
    { lines: ['hello', 'little', 'bean'], font: 'quicksand-500', papers: [PINK, SKY, MINT] },
  ],
  [
    'Strips Kraft',
    ['handmade', 'label'],
    { lines: ['MADE', 'BY HAND', 'AND GLUE'], font: 'special-elite', papers: [KRAFT] },
  ],
  [
    'Strips Label Tape',
    ['label', 'home'],
    { lines: ['ODDS', '& ENDS'], font: 'space-mono', papers: [NAVY, RED] },
  ],
]);

interface Garland {
  word: string;
  note: string;
  fonts: [letters: string, note: string];
  papers: string[];
  /**
   * Colours the letters on the dots; the note below stays INK whatever is given here.
   */
  ink?: string;
}

/** Letters on paper dots that hang from a string, with a remark below. */
function drawDots({ word, note, fonts: [face, small], papers, ink = INK }: Garland): Block {
  const letters = Array.from(word);
  const width = 820;
  // Depth of the string at its middle. With width 820, hang gives 0 at both ends, 82.5 at 205 and
  // 110 at 410.
  const sag = 110;
  // Dots shrink for long words: BABY reaches the cap of 190, while HOORAY gets 820 / 6 * 0.94,
  // about 128.
  const across = Math.min(190, (width / letters.length) * 0.94);
  // Spreads the dots so that the first and last touch the ends of the width: 210 apart for BABY.
  // The word needs at least two letters, because the divisor is their number less one.
  const pitch = (width - across) / (letters.length - 1);
  // The string hangs lowest in its middle.
  const hang = (x: number) => sag * (1 - (2 * (x / width) - 1) ** 2);
  const ends = Array.from({ length: 13 }, (_, index) => (index * width) / 12);
  // Twelve straight pieces between thirteen points stand in for the curve. Because slice(1) shifts
  // the list, ends[index] is the point before x.
  const string = ends.slice(1).map((x, index): Placed => {
    const from = ends[index]!;
    const down = hang(x) - hang(ends[index]!);
    // The extra 2 makes neighbouring pieces overlap a little, which closes the joints where the
    // angle changes.
    const length = Math.hypot(x - from, down) + 2;
    const piece = rect(length, 5, {
      fill: '#8d8172',
      rotation: (Math.atan2(down, x - from) * 180) / Math.PI,
    });
    // Puts the middle of the piece over the middle of its span. The first span runs from 0 to 68.3
    // and its piece is about 78.2 long, so x is about -4.9.
    return [piece, (from + x - length) / 2, hang(from) + down / 2];
  });
  const dots = letters.map((letter, index): Placed => {
    const dot = circle(across, { fill: inTurn(papers, index), shadow: lift(5, 10) });
    const x = index * pitch;
    const words = text(letter, face, { size: across * 0.62, color: ink });
    // The height is read at the dot's centre, not its left edge. Lifting the dot by a tenth of its
    // size lets the string cross just below its top.
    return [turn(over(dot, words), inTurn(TILT, index)), x, hang(x + across / 2) - across * 0.1];
  });
  // The empty gap gives the string a canvas with room for the sag and a whole dot. The dots are
  // scattered afterwards so that they cover the string.
  const strung = drawing(scatter(gap(width, sag + across), string));
  const garland = scatter(strung, dots);
  return vstack([garland, text(note, small, { size: 70, color: INK })], { gap: 56 });
}

export const dots = look(drawDots, [
  [
    'Paper Dots Baby',
    ['baby', 'garland'],
    {
      word: 'BABY',
      note: 'is nearly here',
      fonts: ['fredoka-600', 'patrick-hand'],
      papers: [PINK, SKY, MINT, LEMON],
    },
  ],
  [
    'Paper Dots Hooray',
    ['congratulations', 'party', 'garland'],
    {
      word: 'HOORAY',
      note: 'and cake for everyone',
      fonts: ['lilita-one', 'caveat-700'],
      papers: [CORAL, LEMON, SKY],
    },
  ],
  [
    'Paper Dots Noel',
    ['christmas', 'garland'],
    {
      word: 'NOEL',
      note: 'the oven is on',
      fonts: ['bodoni-500', 'playfair-italic'],
      papers: [RED, '#2c5c46'],
      ink: WHITE,
    },
  ],
  [
    'Paper Dots Spring',
    ['garden', 'easter', 'garland'],
    {
      word: 'SPRING',
      note: 'leave the coat at home',
      fonts: ['baloo-800', 'indie-flower'],
      papers: [MINT, LEMON, PINK],
    },
  ],
]);

/** Words cut out and pasted, row by row. */
function drawPasted({ rows, fonts }: { rows: string[][]; fonts: string[] }): Block {
  // Runs on across rows, so papers, fonts and tilts don't restart with each row. In the quote,
  // 'tea' has index 4 and lies on SKY. Raise it once per word, since all three choices share the
  // value.
  let count = 0;
  const papers = [LEMON, BLACK, PINK, PAPER, SKY, RED, MINT];
  const lines = rows.map((row) =>
    hstack(
      row.map((word) => {
        const index = count++;
        const paper = inTurn(papers, index);
        const words = text(word, inTurn(fonts, index), {
          size: 110,
          color: DARK_PAPERS.includes(paper) ? WHITE : INK,
        });
        return onPaper(words, 60, 56, paper, inTurn(TILT, index) * 0.6);
      }),
      { gap: 8 },
    ),
  );
  return vstack(lines, { gap: 4 });
}

export const pasted = look(drawPasted, [
  [
    'Pasted Words Quote',
    ['quote', 'motivation'],
    { rows: [['do', 'one'], ['brave thing'], ['before', 'tea']], fonts: ['abril-fatface', 'courier-prime'] },
  ],
  [
    'Pasted Words Party',
    ['party', 'invitation'],
    { rows: [['bring'], ['your', 'worst'], ['dance moves']], fonts: ['archivo-black', 'lobster'] },
  ],
  [
    'Pasted Words Sale',
    ['sale', 'shop'],
    { rows: [['BIG'], ['little', 'prices']], fonts: ['bowlby-one', 'courier-prime'] },
  ],
  [
    'Pasted Words Cute',
    ['love', 'kids'],
    { rows: [['you', 'are'], ['my', 'cup'], ['of cocoa']], fonts: ['titan-one', 'patrick-hand'] },
  ],
]);

/** A word cut from several papers laid on each other. */
function drawLayered({ word, font, papers }: { word: string; font: string; papers: string[] }): Block {
  // Font and fit are the same for each copy, so the outlines match. The last copy lies on top and
  // alone gets a shadow; for the others the spread of false adds nothing.
  const copies = papers.map((color, index) =>
    text(word, font, {
      fit: 680,
      maxSize: 330,
      color,
      ...(index === papers.length - 1 && { shadow: lift(4, 8) }),
    }),
  );
  // Papers run from bottom to top. Without a start value reduce begins with the first copy and
  // index 1, so the offsets are -14, then -28. An empty list of papers would throw.
  return copies.reduce((below, copy, index) => over(below, copy, { dx: -14 * index, dy: -14 * index }));
}

export const layered = look(drawLayered, [
  [
    'Layered Hello',
    ['welcome'],
    { word: 'Hello', font: 'lobster', papers: [NAVY, TEAL, '#ff9d70'] },
    { layered: true },
  ],
  [
    'Layered Wow',
    ['congratulations'],
    { word: 'WOW', font: 'bowlby-one', papers: [PLUM, RED, '#e98a2b'] },
    { layered: true },
  ],
  [
    'Layered Joy',
    ['christmas', 'party'],
    { word: 'JOY', font: 'titan-one', papers: ['#b3261e', '#143d2c', '#e8564a'] },
    { layered: true },
  ],
  [
    'Layered Sweet',
    ['bakery', 'love'],
    { word: 'Sweet', font: 'pacifico', papers: ['#f7b7c6', '#ef7f9d', '#b82e58'] },
    { layered: true },
  ],
  [
    'Layered Pop',
    ['music', 'kids'],
    { word: 'POP!', font: 'luckiest-guy', papers: ['#ffcf3f', '#ff8a3d', '#5a2fb0'] },
    { layered: true },
  ],
  [
    'Layered Bold',
    ['title', 'art'],
    { word: 'PAPER', font: 'archivo-black', papers: ['#9fc6dd', '#4f8fb5', NAVY] },
    { layered: true },
  ],
]);
