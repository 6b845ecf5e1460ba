export const INK = '#111111';
export const SOFT = '#55585c';
export const LINE = '#c7c9cc';
export const SAGE = '#6f7f6a';
export const CLAY = '#b0654a';
export const SKY = '#4a7196';
export const SAND = '#a8926c';
