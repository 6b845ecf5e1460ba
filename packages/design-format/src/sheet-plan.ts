import type { Size } from './print.ts';

export interface SheetOptions {
  /** The bleed on each side of a copy, in inches. */
  bleed?: number;
  /** The margin around a copy in which its trim marks are drawn, in inches. */
  marks?: number;
  /** Whether as many copies go on the sheet as it holds. */
  multiple?: boolean;
}

/** Where the copies of a design lie on a printed sheet; every length is in inches. */
export interface SheetPlan {
  sheet: Size;
  /** One copy with its bleed, before any turn. */
  cell: Size;
  /** The centre of each place from the sheet's top left corner, row by row. */
  centres: { x: number; y: number }[];
  /** Whether every copy is turned by a quarter. */
  rotated: boolean;
  columns: number;
  rows: number;
}

/** Plans a printed sheet; null when not even one copy with its bleed and marks fits the paper either way round. */
export function planSheet(
  _art: Size,
  _paper: Size | null | undefined,
  _options: SheetOptions = {},
): SheetPlan | null {
  throw new Error('not written yet');
}
