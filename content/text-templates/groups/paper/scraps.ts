import { type Block, circle, gap, hstack, over, rect, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLACK,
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

interface Letters {
  fonts: string[];
  papers: string[];
  inks: string[];
  size: number;
  isRound?: boolean;
}

/** A word whose letters each have a scrap of their own. */
function scraps(word: string, { fonts, papers, inks, size, isRound }: Letters): Block {
  const letters = Array.from(word, (character, index) => {
    if (character === ' ') return gap(size * 0.3, size);
    const letter = text(character, inTurn(fonts, index), { size, color: inTurn(inks, index) });
    const width = Math.max(letter.width, letter.height * 0.8) + size * 0.32;
    const height = letter.height + size * 0.36;
    const looks = { fill: inTurn(papers, index), shadow: lift(5, 10) };
    const scrap = isRound
      ? circle(Math.max(width, height) + size * 0.12, looks)
      : rect(width, height, { ...looks, radius: 4 });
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
    const start = (index * 3 + line.length) % CUT_OUT.length;
    const fonts = [...CUT_OUT.slice(start), ...CUT_OUT.slice(0, start)];
    const papers = isDark ? [...DARK_PAPERS, LEMON] : [...LIGHT_PAPERS.slice(index), BLACK, PAPER];
    const inks = papers.map((paper) => (DARK_PAPERS.includes(paper) ? WHITE : INK));
    return scraps(line, { fonts, papers, inks, size: 150 });
  });
  const typed = text(note, 'special-elite', { size: 56, color: INK });
  return vstack([...rows, onPaper(typed, 70, 44, PAPER, -2)], { gap: [10, 30, 30] });
}

export const ransom = look(drawRansom, [
  ['Ransom Birthday', ['birthday', 'party'], { lines: ['HAPPY', 'BIRTH', 'DAY'], note: 'we have your cake' }],
  ['Ransom Hello', ['welcome', 'funny'], { lines: ['Hello'], note: 'we know you are home' }],
  ['Ransom Love', ['love'], { lines: ['I LiKe', 'YOU'], note: 'a secret admirer' }],
  ['Ransom Party', ['party', 'invitation'], { lines: ['PARTY'], note: 'come alone, or don’t', isDark: true }],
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
    { lines: ['MADE', 'BY HAND', 'AND GLUE'], font: 'courier-prime', papers: [KRAFT] },
  ],
]);

/** Words cut out and pasted, row by row. */
function drawPasted({ rows, fonts }: { rows: string[][]; fonts: string[] }): Block {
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
    'Pasted Words Cute',
    ['love', 'kids'],
    { rows: [['you', 'are'], ['my', 'cup'], ['of cocoa']], fonts: ['titan-one', 'patrick-hand'] },
  ],
]);

/** A word cut from several papers laid on each other. */
function drawLayered({ word, font, papers }: { word: string; font: string; papers: string[] }): Block {
  const copies = papers.map((color, index) =>
    text(word, font, {
      fit: 680,
      maxSize: 330,
      color,
      ...(index === papers.length - 1 && { shadow: lift(4, 8) }),
    }),
  );
  return copies.reduce((below, copy, index) => over(below, copy, { dx: -14 * index, dy: -14 * index }));
}

export const layered = look(drawLayered, [
  [
    'Layered Hello',
    ['welcome'],
    { word: 'Hello', font: 'pacifico', papers: [NAVY, TEAL, '#ff9d70'] },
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
]);
