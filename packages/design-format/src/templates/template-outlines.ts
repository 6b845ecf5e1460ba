/** A path as the scene library takes it: each command with its numbers. */
export type PathCommand = [command: string, ...numbers: number[]];

/** A closed star that fills its box, its first point at the top. `inner` is the depth of its corners, 0 to 1. */
export function star(width: number, height: number, points = 5, inner = 0.4): PathCommand[] {
  const corners = Array.from({ length: 2 * points }, (_, index): PathCommand => {
    const angle = (index / points - 0.5) * Math.PI;
    const reach = index % 2 ? inner : 1;
    const x = 1 + reach * Math.cos(angle);
    const y = 1 + reach * Math.sin(angle);
    return [index ? 'L' : 'M', (x * width) / 2, (y * height) / 2];
  });
  return [...corners, ['z']];
}

/** Closed outlines in shares of their box, which they fill. */
const OUTLINES = {
  /** Straight at the top, pointed at the bottom. */
  shield: [
    ['M', 0, 0],
    ['L', 1, 0],
    ['L', 1, 0.5],
    ['C', 1, 0.78, 0.72, 0.92, 0.5, 1],
    ['C', 0.28, 0.92, 0, 0.78, 0, 0.5],
    ['z'],
  ],
  triangle: [['M', 0.5, 0], ['L', 1, 1], ['L', 0, 1], ['z']],
  heart: [
    ['M', 0.5, 1],
    ['C', 0.16, 0.756, 0, 0.573, 0, 0.341],
    ['C', 0, 0.134, 0.125, 0, 0.261, 0],
    ['C', 0.375, 0, 0.455, 0.085, 0.5, 0.22],
    ['C', 0.545, 0.085, 0.625, 0, 0.739, 0],
    ['C', 0.875, 0, 1, 0.134, 1, 0.341],
    ['C', 1, 0.573, 0.84, 0.756, 0.5, 1],
    ['z'],
  ],
  /** Pointed at both ends. */
  leaf: [
    ['M', 0.5, 0],
    ['C', 1.167, 0.25, 1.167, 0.75, 0.5, 1],
    ['C', -0.167, 0.75, -0.167, 0.25, 0.5, 0],
    ['z'],
  ],
  /** Pointed at the top, round at the bottom: a drop or a flame. */
  drop: [
    ['M', 0.5, 0],
    ['C', 0.62, 0.25, 1, 0.42, 1, 0.68],
    ['C', 1, 0.86, 0.78, 1, 0.5, 1],
    ['C', 0.22, 1, 0, 0.86, 0, 0.68],
    ['C', 0, 0.42, 0.38, 0.25, 0.5, 0],
    ['z'],
  ],
} satisfies Record<string, PathCommand[]>;

export type Outline = keyof typeof OUTLINES;

export const isOutline = (kind: string): kind is Outline => Object.hasOwn(OUTLINES, kind);

/** A path whose numbers are so many times as large. */
export const enlarged = (path: readonly PathCommand[], across: number, down = across): PathCommand[] =>
  path.map(([command, ...numbers]) => [
    command,
    ...numbers.map((number, index) => number * (index % 2 ? down : across)),
  ]);

/** An outline that fills a box of that size. */
export const outline = (kind: Outline, width: number, height: number): PathCommand[] =>
  enlarged(OUTLINES[kind] as PathCommand[], width, height);
