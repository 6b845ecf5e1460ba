import {
  inchesPerPixel,
  PER_INCH,
  pixelsShown,
  type PrintSize,
  type PrintUnit,
  type SizedDocument,
} from '@vantelle/design-format';

/** How lengths of a design are shown: in its printed unit, or in pixels. What is stored is always pixels. */
export interface Units {
  /** The design has a printed size. */
  real: boolean;
  unit: PrintUnit | 'px';
  /** Units in one pixel of the page. */
  perPx: number;
  /** The unit of thin lengths, such as type. */
  fine: 'pt' | 'px';
  finePerPx: number;
  step: number;
  decimals: number;
  fineStep: number;
  fineDecimals: number;
}

export const PX: Units = {
  real: false,
  unit: 'px',
  perPx: 1,
  fine: 'px',
  finePerPx: 1,
  step: 1,
  decimals: 0,
  fineStep: 1,
  fineDecimals: 0,
};

const STEPS: Readonly<Record<PrintUnit, number>> = { in: 0.01, cm: 0.05, mm: 0.5 };
const decimalsOf = (unit: PrintUnit): number => (unit === 'mm' ? 1 : 2);

export const tidy = (value: number, decimals: number): number => Number(value.toFixed(decimals));

/** The units of a design; a printed size is taken to have the page's proportions. */
export function realUnits(
  design: (Partial<SizedDocument> & Pick<SizedDocument, 'width'>) | null | undefined,
): Units {
  if (!design) return PX;
  const { print } = design;
  if (!print || !Object.hasOwn(PER_INCH, print.unit) || !(print.width > 0) || !(design.width > 0)) {
    const pixels = pixelsShown(design);
    return pixels === 1 ? PX : { ...PX, perPx: pixels, finePerPx: pixels };
  }
  const { unit } = print;
  const perPx = inchesPerPixel({ height: 0, ...design }) * PER_INCH[unit];
  return {
    real: true,
    unit,
    perPx,
    fine: 'pt',
    finePerPx: (perPx / PER_INCH[unit]) * 72,
    step: STEPS[unit],
    decimals: decimalsOf(unit),
    fineStep: 0.1,
    fineDecimals: 1,
  };
}

/** Page pixels in the unit. */
export const toUnit = (pixels: number, units: Units): number => tidy(pixels * units.perPx, units.decimals);

/** A length typed in the unit, in page pixels. */
export const fromUnit = (value: number, units: Units): number => tidy(value / units.perPx, 6);

/** A thin length typed in its unit, in page pixels. */
export const fromFine = (value: number, units: Units): number => tidy(value / units.finePerPx, 6);

/** A type size for showing: half points in print, whole pixels on screen. */
export const toType = (pixels: number, { real, finePerPx }: Units): number =>
  real ? Math.round(pixels * finePerPx * 2) / 2 : Math.round(pixels * finePerPx);

/** A design's size in words: "5 × 7 in", or "1080 × 1920 px" without a printed size. */
export function sizeLabel(print: PrintSize | null | undefined, width: number, height: number): string {
  if (!print || !Object.hasOwn(PER_INCH, print.unit) || !(print.width > 0 && print.height > 0))
    return `${Math.round(width)} × ${Math.round(height)} px`;
  const decimals = decimalsOf(print.unit);
  return `${tidy(print.width, decimals)} × ${tidy(print.height, decimals)} ${print.unit}`;
}

/** Papers that people know by their name, with their sides in millimetres. */
const PAPERS: Readonly<Record<string, readonly [number, number]>> = {
  A3: [297, 420],
  A4: [210, 297],
  A5: [148, 210],
  A6: [105, 148],
};
const MM_PER_INCH = 25.4;

/** A design's size as people call it: "A4", or else what `sizeLabel` says. */
export function sizeName(print: PrintSize | null | undefined, width: number, height: number): string {
  const perMm = print ? PER_INCH[print.unit] / MM_PER_INCH : NaN;
  const sides = [print?.width ?? 0, print?.height ?? 0].map((side) => side / perMm).toSorted((a, b) => a - b);
  const isAsLong = (length: number, at: number): boolean => Math.abs(length - sides[at]!) < 0.5;
  const name = Object.keys(PAPERS).find((paper) => PAPERS[paper]!.every(isAsLong));
  return name ?? sizeLabel(print, width, height);
}
