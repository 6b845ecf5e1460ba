import type { Size } from './print.ts';

/**
 * The largest prints that a cutting machine cuts around, in inches, whichever way round they lie. What is longer than
 * `CORNERS` both ways may reach the corners of a Letter sheet, which belong to the machine's sensor marks.
 */
export const PRINT_CUT_LETTER: Size = { width: 7.44, height: 9.94 };
export const PRINT_CUT_CORNERS: Size = { width: 6, height: 8 };
export const PRINT_CUT_EXPLORE: Size = { width: 10.64, height: 15.94 };
export const PRINT_CUT_MAX: Size = { width: 22.94, height: 26.94 };

/** What it takes to print a design and cut around it, from the least to what no machine does. */
export type PrintCutReach = 'letter' | 'letter-corners' | 'tabloid' | 'largest' | 'none';

const TOLERANCE = 0.000001;

export function printCutReach({ width, height }: Size): PrintCutReach {
  const short = Math.min(width, height);
  const long = Math.max(width, height);
  const fits = (limit: Size): boolean => short <= limit.width + TOLERANCE && long <= limit.height + TOLERANCE;
  if (fits(PRINT_CUT_LETTER)) {
    const nearCorners = short > PRINT_CUT_CORNERS.width && long > PRINT_CUT_CORNERS.height;
    return nearCorners ? 'letter-corners' : 'letter';
  }
  if (fits(PRINT_CUT_EXPLORE)) return 'tabloid';
  return fits(PRINT_CUT_MAX) ? 'largest' : 'none';
}
