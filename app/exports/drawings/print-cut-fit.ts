import {
  PRINT_CUT_LETTER,
  PRINT_CUT_MAX,
  printCutReach,
  type PrintCutReach,
  type Size,
} from '@vantelle/design-format';
import type { CutFit } from '@vantelle/host-bridge';

const LETTER = `${PRINT_CUT_LETTER.width} in one way, ${PRINT_CUT_LETTER.height} in the other`;
const LARGER = `this is more than Print then Cut cuts on Letter (${LETTER}; the corners of the sheet hold the sensor marks). Make it smaller, or print on`;

const FITS: Readonly<Record<PrintCutReach, Omit<CutFit, 'note'> & { note?: string }>> = {
  letter: { fits: true, paper: 'Letter' },
  'letter-corners': {
    fits: true,
    paper: 'Letter',
    corners: true,
    note: `this is inside what Print then Cut cuts on Letter (${LETTER}) but near both at once, and the corners of the sheet hold the sensor marks. If Design Space marks it as too large, make it smaller or use larger paper.`,
  },
  tabloid: {
    fits: true,
    paper: 'larger paper',
    note: `${LARGER} larger paper: Tabloid or A3 on an Explore or Maker, or larger on a Venture.`,
  },
  largest: {
    fits: true,
    paper: 'larger paper',
    note: `${LARGER} paper larger than Tabloid, which only a Venture can Print then Cut.`,
  },
  none: {
    fits: false,
    note: `this is larger than any Cricut can Print then Cut (${PRINT_CUT_MAX.width} × ${PRINT_CUT_MAX.height} in, on a Venture with 24 × 28 in paper).`,
  },
};

/** Whether a cutting machine can cut around a print of this size in inches, and on what paper; null without a size. */
export function printCutFit(inches: Size | null): CutFit | null {
  if (!inches) return null;
  const { note, ...fit } = FITS[printCutReach(inches)];
  const size = `${inches.width.toFixed(2)} × ${inches.height.toFixed(2)} in`;
  return { ...fit, ...(note && { note: `At ${size} ${note}` }) };
}
