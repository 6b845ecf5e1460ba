import type { PrintUnit, Size } from '@vantelle/design-format';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';

/** The sides that were typed. */
export type SizeDraft = Partial<Size>;

const DECIMALS: Readonly<Record<PrintUnit | 'px', number>> = { px: 0, mm: 1, cm: 2, in: 2 };

/** The size with the sides that were typed. `ratio`, height to width, takes the other one along where that was only one. */
export function withSides(size: Size, typed: SizeDraft, ratio: number | null, unit: PrintUnit | 'px'): Size {
  const { width = 0, height = 0 } = typed;
  if (ratio && width > 0 && !height) return { width, height: roundTo(width * ratio, DECIMALS[unit]) };
  if (ratio && height > 0 && !width) return { width: roundTo(height / ratio, DECIMALS[unit]), height };
  return { ...size, ...typed };
}
