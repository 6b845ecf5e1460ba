import {
  printInches,
  rasterScaleForDpi,
  type DesignDocument,
  type PrintSize,
  type Size,
} from '@vantelle/design-format';
import { SHARE_DESIGN_LIMITS, SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import { rounded } from './geometry.ts';
import { ShareError } from './share-error.ts';

const PREFERRED_DPI = 300;
const MIN_DPI = 150;
/** Links tell no smaller sizes, in print and on screens. */
const LEAST_INCHES = 0.5;
const LEAST_PIXELS = 16;
/** Keeps pages below the limits once their sides are whole pixels. */
const ROOM = 0.999;

export interface OutputScale {
  /** Pixels of a page's picture for each pixel of the design. */
  multiplier: number;
  /** Of a printed design. */
  dpi: number | null;
  /** The printed size, in inches. */
  physical: PrintSize | null;
}

/** How large pages are drawn: as they print or show, but no larger than a phone's browser can take. */
export function outputScale(document: DesignDocument): OutputScale {
  const { width, height } = document;
  const { maxSide, maxPixels } = SHARE_LIMITS;
  const most = Math.min(maxSide / Math.max(width, height), Math.sqrt(maxPixels / (width * height))) * ROOM;
  const wanted = rasterScaleForDpi(document, PREFERRED_DPI);
  const inches = printInches(document);
  if (wanted === null || !inches) return { multiplier: Math.min(1, most), dpi: null, physical: null };
  const dpi = Math.floor((Math.min(wanted, most) / wanted) * PREFERRED_DPI);
  if (dpi < MIN_DPI)
    throw new ShareError(
      'too_large',
      `This design is too large to personalize in a phone's browser (it would download at ${dpi} DPI). Shares work for designs up to about ${Math.floor(maxSide / MIN_DPI)} inches on a side.`,
    );
  const wide = rounded(inches.width);
  const high = rounded(inches.height);
  return {
    multiplier: (dpi / PREFERRED_DPI) * wanted,
    dpi,
    physical: Math.min(wide, high) < LEAST_INCHES ? null : { width: wide, height: high, unit: 'in' },
  };
}

/** A page's picture in whole pixels; fails for a page that is too long or too narrow for one. */
export function pictureSize({ width, height }: DesignDocument, multiplier: number): Size {
  const size = { width: Math.round(width * multiplier), height: Math.round(height * multiplier) };
  if (Math.min(size.width, size.height) < LEAST_PIXELS || Math.max(width, height) > SHARE_DESIGN_LIMITS.side)
    throw new ShareError('too_large', 'This design is too long or too narrow for a phone’s browser.');
  return size;
}
