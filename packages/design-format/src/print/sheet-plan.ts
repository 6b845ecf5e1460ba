import { LABEL_SHEETS, type LabelSheet } from './label-sheets.table.ts';
import type { Paper, Size } from './print.ts';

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
  /** Whether they lie as on the sheets of labels that are bought in this size. */
  asBought?: boolean;
}

/** People round sizes to hundredths of an inch: A4, typed as 8.27 × 11.69, fits on A4 paper. */
const TOLERANCE = 0.005;

/** Labels lie further apart than people round their sizes. */
const LABEL_TOLERANCE = 0.01;

/** Far more copies than anybody cuts apart; a tiny design must not fill the memory. */
const MOST_PER_SIDE = 100;

/**
 * Plans a printed sheet; null when not even one copy with its bleed and marks fits the paper either way round.
 * Copies in the size of labels that are bought lie where these do. Else the way round that holds more copies wins, unturned
 * when both hold the same. Without a paper the sheet is made to measure for one copy.
 */
export function planSheet(
  art: Size,
  paper: Paper | null | undefined,
  { bleed = 0, marks = 0, multiple = false }: SheetOptions = {},
): SheetPlan | null {
  const cell = { width: art.width + 2 * bleed, height: art.height + 2 * bleed };
  const { width, height } = paper ?? { width: cell.width + 2 * marks, height: cell.height + 2 * marks };
  const sheet = { width, height };
  const hasGaps = bleed + marks > 0;
  const bought = multiple && paper && !hasGaps ? LABEL_SHEETS[paper.id] : undefined;
  for (const rotated of [false, true]) {
    const [across, down] = rotated ? [art.height, art.width] : [art.width, art.height];
    const labels = bought?.find((one) => isNear(one.width, across) && isNear(one.height, down));
    if (labels) return { sheet, cell, rotated, asBought: true, ...layLabels(sheet, labels) };
  }
  const packing = { marks, most: multiple && paper ? MOST_PER_SIDE : 1, hasGaps };
  const grid = (across: number, down: number): Grid =>
    cross(spread(width, across, packing), spread(height, down, packing));
  const upright = grid(cell.width, cell.height);
  const turned = grid(cell.height, cell.width);
  const rotated = turned.centres.length > upright.centres.length;
  const best = rotated ? turned : upright;
  return best.centres.length > 0 ? { sheet, cell, rotated, ...best } : null;
}

type Grid = Pick<SheetPlan, 'centres' | 'columns' | 'rows'>;

const cross = (columns: readonly number[], rows: readonly number[]): Grid => ({
  centres: rows.flatMap((y) => columns.map((x) => ({ x, y }))),
  columns: columns.length,
  rows: rows.length,
});

const isNear = (one: number, other: number): boolean => Math.abs(one - other) < LABEL_TOLERANCE;

const layLabels = (sheet: Size, { width, height, columns, rows, gap }: LabelSheet): Grid =>
  cross(inMiddle(sheet.width, columns, width + gap), inMiddle(sheet.height, rows, height));

/** So many centres in the middle of a side. */
const inMiddle = (side: number, count: number, step: number): number[] =>
  Array.from({ length: count }, (_, index) => side / 2 + (index - (count - 1) / 2) * step);

/**
 * The centres of the copies along one side of the sheet. Without a bleed and marks they touch, in the middle: one cut or fold
 * parts two cards. Else gaps are even, those at the sheet's edges too, unless these would be too narrow for the trim marks:
 * then the copies in between move closer, and their own marks give way.
 */
function spread(
  side: number,
  copy: number,
  { marks, most, hasGaps }: { marks: number; most: number; hasGaps: boolean },
): number[] {
  const count = Math.min(most, Math.floor((side - 2 * marks + TOLERANCE) / copy));
  if (!(count >= 1)) return [];
  const margin = Math.max(marks, (side - count * copy) / (count + 1));
  const step = hasGaps && count > 1 ? Math.max(copy, (side - 2 * margin - copy) / (count - 1)) : copy;
  return inMiddle(side, count, step);
}
