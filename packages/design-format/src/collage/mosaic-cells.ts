/** A part of a box, in shares of it. */
export interface Cell {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** How the cells of a mosaic are laid: one like the other, in bricks, or in blocks of several sizes. */
export const ARRANGEMENTS = ['grid', 'alternate', 'random'] as const;

export interface MosaicGrid {
  arrange: (typeof ARRANGEMENTS)[number];
  rows: number;
  cols: number;
  /** Fixes the blocks of a random arrangement. */
  seed: number;
}

export const MOSAIC_MIN = 1;
export const MOSAIC_MAX = 30;

/** A number of rows or columns; what is no number counts as one. */
export const mosaicCount = (value: number): number =>
  Math.min(MOSAIC_MAX, Math.max(MOSAIC_MIN, Math.round(value) || MOSAIC_MIN));

/** Numbers from 0 up to 1, the same for the same seed wherever they are drawn. */
export function seededRandom(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x9e3779b9) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 16), 0x21f0aaad);
    mixed = Math.imul(mixed ^ (mixed >>> 15), 0x735a2d97);
    return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
  };
}

const BLOCKS = [
  { tall: 1, wide: 1, weight: 0.42 },
  { tall: 1, wide: 2, weight: 0.2 },
  { tall: 2, wide: 1, weight: 0.2 },
  { tall: 2, wide: 2, weight: 0.18 },
];

const steps = (count: number): number[] => Array.from({ length: count }, (_, index) => index);

/** Every odd row begins and ends with half a cell. */
function bricks(rows: number, cols: number): Cell[] {
  return steps(rows).flatMap((row) => {
    const shift = row % 2 ? 0.5 : 0;
    return steps(cols + (shift ? 1 : 0)).map((col) => {
      const x = Math.max(0, (col - shift) / cols);
      return { x, y: row / rows, w: Math.min(1, (col + 1 - shift) / cols) - x, h: 1 / rows };
    });
  });
}

function blocks(rows: number, cols: number, seed: number): Cell[] {
  const random = seededRandom(seed);
  const taken = new Set<number>();
  const places = (row: number, col: number, tall: number, wide: number): number[] =>
    steps(tall).flatMap((down) => steps(wide).map((right) => (row + down) * cols + col + right));
  return steps(rows * cols).flatMap((place) => {
    if (taken.has(place)) return [];
    const row = Math.floor(place / cols);
    const col = place % cols;
    const fitting = BLOCKS.filter(
      ({ tall, wide }) =>
        row + tall <= rows &&
        col + wide <= cols &&
        places(row, col, tall, wide).every((one) => !taken.has(one)),
    );
    let pick = random() * fitting.reduce((sum, { weight }) => sum + weight, 0);
    const { tall, wide } = fitting.find(({ weight }) => (pick -= weight) <= 0) ?? fitting[0]!;
    for (const one of places(row, col, tall, wide)) taken.add(one);
    return { x: col / cols, y: row / rows, w: wide / cols, h: tall / rows };
  });
}

/** The cells of a mosaic, row by row. */
export function mosaicCells({ arrange, rows, cols, seed }: MosaicGrid): Cell[] {
  const down = mosaicCount(rows);
  const across = mosaicCount(cols);
  if (arrange === 'alternate') return bricks(down, across);
  if (arrange === 'random') return blocks(down, across, seed);
  return steps(down * across).map((place) => ({
    x: (place % across) / across,
    y: Math.floor(place / across) / down,
    w: 1 / across,
    h: 1 / down,
  }));
}
