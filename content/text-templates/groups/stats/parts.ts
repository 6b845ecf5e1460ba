/**
 * Twelve hex colour strings and two tuple types, kept free of imports and logic for drawing code
 * to share.
 */
export const INK = '#1d2026';
export const WHITE = '#ffffff';
export const RED = '#d6312b';
export const GREEN = '#1f8a4c';
export const TEAL = '#0f7c86';
export const ORANGE = '#d9640c';
export const PURPLE = '#6b3fd4';
export const PINK = '#e0396f';
export const YELLOW = '#f0b429';
export const BLUE = '#2f6fe0';
export const GREY = '#646978';
export const LIGHT = '#e6e9ee';

/** A figure with what it counts. */
export type Figure = [figure: string, label: string];

/**
 * Both slots are plain strings, so a swapped pair still compiles.
 */
export type Fonts = [figure: string, small: string];
