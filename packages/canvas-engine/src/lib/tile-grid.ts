import type { TiledObject } from '../contracts.ts';

interface Place {
  x: number;
  y: number;
}

/** How tiles follow each other: the way from one to the next and the shift of odd rows and columns, in page units. */
export interface TileGrid {
  pitchX: number;
  pitchY: number;
  shiftX: number;
  shiftY: number;
  /** Degrees. */
  angle: number;
}

export interface Cell {
  rowIndex: number;
  colIndex: number;
}

/** The part of a length that a stored percentage stands for; what is missing or unreadable is none. */
const share = (percent: unknown, length: number): number => {
  const part = (length * Number(percent)) / 100;
  return Number.isFinite(part) ? part : 0;
};

/** Tiles may overlap, but a grid that takes no steps would have no end. */
const pitch = (length: number, spacing: unknown): number =>
  Math.max(0.5, length * 0.05, length + share(spacing, length));

/** The grid of a cell of this size. Odd columns are shifted by a share of the cell's width, as stored designs expect. */
export function tileGrid(
  cell: { width: number; height: number },
  layout: Partial<TiledObject>,
  angle: number,
): TileGrid {
  return {
    pitchX: pitch(cell.width, layout.imagePatternHorizontalSpacing),
    pitchY: pitch(cell.height, layout.imagePatternVerticalSpacing),
    shiftX: share(layout.imagePatternHorizontalOffset, cell.width),
    shiftY: share(layout.imagePatternVerticalOffset, cell.width),
    angle,
  };
}

/** The middle of a tile: columns run to the left and rows upwards from the object that is repeated. */
export function tileCentre(grid: TileGrid, centre: Place, { rowIndex, colIndex }: Cell): Place {
  const x = -colIndex * grid.pitchX - (rowIndex % 2 ? grid.shiftX : 0);
  const y = -rowIndex * grid.pitchY - (colIndex % 2 ? grid.shiftY : 0);
  const radians = (grid.angle * Math.PI) / 180;
  const cos = Math.cos(radians);
  const sin = Math.sin(radians);
  return { x: centre.x + x * cos - y * sin, y: centre.y + x * sin + y * cos };
}

/** How many cells lie within a distance of the object, about. */
export const countWithin = (grid: TileGrid, distance: number): number =>
  (Math.PI * distance ** 2) / (grid.pitchX * grid.pitchY);

/**
 * The cells whose middle lies within a distance of the object, row by row from the top, each from the left: tiles that
 * overlap then do it the same way everywhere. The object's own cell is always among them.
 */
export function cellsWithin(grid: TileGrid, distance: number): Cell[] {
  const rows = Math.ceil((distance + Math.abs(grid.shiftY)) / grid.pitchY);
  const columns = Math.ceil((distance + Math.abs(grid.shiftX)) / grid.pitchX);
  const cells: Cell[] = [];
  for (let rowIndex = rows; rowIndex >= -rows; rowIndex--)
    for (let colIndex = columns; colIndex >= -columns; colIndex--) {
      const { x, y } = tileCentre(grid, { x: 0, y: 0 }, { rowIndex, colIndex });
      if ((rowIndex === 0 && colIndex === 0) || Math.hypot(x, y) <= distance)
        cells.push({ rowIndex, colIndex });
    }
  return cells;
}
