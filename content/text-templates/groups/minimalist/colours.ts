/**
 * Holds the colours shared by the looks of this group, first as single values and then paired into
 * papers that give a ground with the ink and soft colours used on it.
 */
export const INK = '#111111';
export const SOFT = '#55585c';
export const LINE = '#c7c9cc';
export const SAGE = '#6f7f6a';
export const CLAY = '#b0654a';
export const SKY = '#4a7196';
export const SAND = '#a8926c';

/** What words stand on, and their colours there. */
export interface Paper {
  /**
   * Left out, onPaper returns the words without a frame.
   */
  ground?: string;
  ink: string;
  soft: string;
}

export const BARE: Paper = { ink: INK, soft: SOFT };
export const SHEET: Paper = { ground: '#f2eee7', ink: INK, soft: SOFT };
/**
 * The card compares against this very object, so it must stay one shared constant.
 */
export const NIGHT: Paper = { ground: '#16181b', ink: '#ffffff', soft: '#c7c9cc' };
export const MOSS: Paper = { ground: '#56664f', ink: '#ffffff', soft: '#e8ede2' };
export const BRICK: Paper = { ground: '#a3553a', ink: '#ffffff', soft: '#fae9e1' };
export const SEA: Paper = { ground: '#3d617f', ink: '#ffffff', soft: '#e1ebf3' };
