/**
 * Shared colours for the bios looks: text tones, white and accents.
 */
export const INK = '#22252b';
export const GREY = '#646a74';
export const WHITE = '#ffffff';
export const CLAY = '#b4573a';
export const TEAL = '#1b7470';
export const GREEN = '#3f6b4a';
export const PLUM = '#7a3b68';
export const BLUE = '#2c55a0';
