/** Widths of the borders that people pick from, in per cent of the element's longer side. */
export const BORDERS = { thin: 1, medium: 2.5, thick: 5, double: 1 } as const;

/** Shadows that people pick from. `x`, `y` and `blur` are per cent of the element's longer side. */
export const SHADOWS = {
  soft: { x: 0, y: 1, blur: 4, opacity: 0.3 },
  drop: { x: 1.5, y: 1.5, blur: 3, opacity: 0.4 },
  floating: { x: 0, y: 5, blur: 9, opacity: 0.35 },
  hard: { x: 2, y: 2, blur: 0, opacity: 1 },
  glow: { x: 0, y: 0, blur: 8, opacity: 0.6 },
} as const;
