/*
 * Holds the colours shared by the sign drawings and one helper that lays words on a plate.
 */
import { type Block, over, rect, type ShapeOptions } from '../../dsl/index.ts';

export const INK = '#1d2026';
export const WHITE = '#ffffff';
export const NAVY = '#1f3b70';
export const RED = '#c8272c';
export const GREEN = '#17714a';
export const TEAL = '#0f7c86';
export const BLUE = '#1f5fbf';
export const YELLOW = '#f6c637';
export const BROWN = '#6b4423';
export const GREY = '#5e6370';
export const KRAFT = '#d9b98c';
export const CREAM = '#f7f0e1';
export const CHALK = '#25302b';
export const BRASS = '#9a7420';

/** Words on a plate that is so much larger than they are. */
export function onPlate(words: Block, across: number, upright: number, looks: ShapeOptions): Block {
  // The plate is sized from the words, so words of 400 by 130 with 120 and 110 added get a plate
  // of 520 by 240.
  return over(rect(words.width + across, words.height + upright, looks), words);
}
