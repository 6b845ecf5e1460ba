import type { Place } from './points.ts';

/** How strokes are repeated about the middle of what they are drawn on. */
export const MIRRORS = ['lr', 'tb', 'quad', 'radial6', 'radial8', 'radial12'] as const;
export type Mirror = (typeof MIRRORS)[number];

/** How a copy lies: as the six numbers of CSS and canvases. */
export type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];

interface Symmetry {
  id: Mirror | null;
  name: string;
  title: string;
  copies: number;
}

export const SYMMETRIES: readonly Symmetry[] = [
  { id: null, name: 'Off', title: 'Each stroke once', copies: 1 },
  { id: 'lr', name: 'Left, right', title: 'Mirrored from left to right', copies: 2 },
  { id: 'tb', name: 'Top, bottom', title: 'Mirrored from top to bottom', copies: 2 },
  { id: 'quad', name: 'Four ways', title: 'Mirrored both ways', copies: 4 },
  { id: 'radial6', name: 'Star of 6', title: 'Turned about the middle, 6 times', copies: 6 },
  { id: 'radial8', name: 'Star of 8', title: 'Turned about the middle, 8 times', copies: 8 },
  { id: 'radial12', name: 'Star of 12', title: 'Turned about the middle, 12 times', copies: 12 },
];

export const copiesOf = (mirror: Mirror | null): number => SYMMETRIES.find(({ id }) => id === mirror)!.copies;

const AS_DRAWN: Matrix = [1, 0, 0, 1, 0, 0];

function turned(angle: number, { x, y }: Place): Matrix {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return [cos, sin, -sin, cos, x - x * cos + y * sin, y - x * sin - y * cos];
}

/** How the copies of each stroke lie about the middle of the page; the first lies as it was drawn. */
export function mirrorMatrices(mirror: Mirror | null, middle: Place): readonly Matrix[] {
  const across: Matrix = [-1, 0, 0, 1, 2 * middle.x, 0];
  const down: Matrix = [1, 0, 0, -1, 0, 2 * middle.y];
  if (mirror === 'lr') return [AS_DRAWN, across];
  if (mirror === 'tb') return [AS_DRAWN, down];
  if (mirror === 'quad') return [AS_DRAWN, across, down, [-1, 0, 0, -1, 2 * middle.x, 2 * middle.y]];
  const copies = copiesOf(mirror);
  return Array.from({ length: copies }, (_, index) => turned((2 * Math.PI * index) / copies, middle));
}

/** The angles of the lines from the middle of the page that show a symmetry, in radians. */
export function guideAngles(mirror: Mirror): number[] {
  const lines = { lr: [0, 2], tb: [1, 3], quad: [0, 1, 2, 3] }[mirror as string];
  if (lines) return lines.map((quarter) => ((quarter - 1) * Math.PI) / 2);
  const copies = copiesOf(mirror);
  return Array.from({ length: copies }, (_, index) => (2 * Math.PI * index) / copies - Math.PI / 2);
}
