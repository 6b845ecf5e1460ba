import type { Paper, Size } from './print.ts';

/** Labels or cards as they lie on a sheet that is bought, in its middle; lengths are in inches. */
export interface LabelSheet extends Size {
  columns: number;
  rows: number;
  /** Between two columns; rows touch. */
  gap: number;
}

type Row = readonly [width: number, height: number, columns: number, rows: number, gap: number];

const inInches =
  (perInch: number) =>
  ([width, height, columns, rows, gap]: Row): LabelSheet => ({
    width: width / perInch,
    height: height / perInch,
    columns,
    rows,
    gap: gap / perInch,
  });

/** Those that a paper is sold with, where filling it to its edges would lay them elsewhere. */
export const LABEL_SHEETS: Readonly<Record<Paper['id'], readonly LabelSheet[]>> = {
  letter: (
    [
      [1.75, 1 / 2, 4, 20, 5 / 16],
      [2 + 5 / 8, 1, 3, 10, 1 / 8],
      [4, 1, 2, 10, 3 / 16],
      [4, 4 / 3, 2, 7, 3 / 16],
      [4, 2, 2, 5, 3 / 16],
      [4, 10 / 3, 2, 3, 3 / 16],
      [3.5, 2, 2, 5, 0],
    ] satisfies Row[]
  ).map(inInches(1)),
  a4: (
    [
      [38.1, 21.2, 5, 13, 2.54],
      [63.5, 33.9, 3, 8, 2.54],
      [63.5, 38.1, 3, 7, 2.54],
      [63.5, 46.6, 3, 6, 2.54],
      [63.5, 72, 3, 4, 2.54],
      [99.1, 33.9, 2, 8, 2.54],
      [99.1, 38.1, 2, 7, 2.54],
      [99.1, 57, 2, 5, 2.54],
      [99.1, 67.7, 2, 4, 2.54],
      [99.1, 93.1, 2, 3, 2.54],
    ] satisfies Row[]
  ).map(inInches(25.4)),
};
