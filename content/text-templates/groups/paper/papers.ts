import { type Block, over, rect, turn } from '../../dsl/index.ts';

export const INK = '#232323';
export const KRAFT = '#d8b88a';
export const CREAM = '#f6efdf';
export const PAPER = '#fbfaf6';
export const PINK = '#f4c3cc';
export const SKY = '#bcdcf0';
export const MINT = '#cbe9d3';
export const LEMON = '#f6df86';
export const CORAL = '#ef8a6f';
export const RED = '#cf4335';
export const NAVY = '#22324f';
export const TEAL = '#1f6f78';
export const BLACK = '#1d1d1d';
export const WHITE = '#ffffff';
export const PLUM = '#5d2c58';

/** Light papers take dark letters, dark ones light letters. */
export const LIGHT_PAPERS = [PINK, SKY, MINT, LEMON, CORAL, KRAFT];
export const DARK_PAPERS = [NAVY, RED, TEAL, BLACK, PLUM];

/** How scraps are turned, one after the other. */
export const TILT = [-6, 4, -3, 7, -5, 3, -7, 5, -2, 6];

/** The shadow of paper on paper. */
export const lift = (distance = 6, blur = 12) => ({ color: '#00000047', angle: 60, distance, blur });

export const inTurn = <Item>(items: readonly Item[], index: number): Item => items[index % items.length]!;

/** Words on a piece of paper that is so much larger, askew. */
export function onPaper(words: Block, across: number, upright: number, fill: string, degrees = 0): Block {
  const sheet = rect(words.width + across, words.height + upright, { fill, radius: 4, shadow: lift(5, 10) });
  return turn(over(sheet, words), degrees);
}
