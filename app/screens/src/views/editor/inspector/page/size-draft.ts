import type { PrintUnit, Size } from '@vantelle/design-format';
import { roundTo } from '../../../../controls/rounding.ts';

export type SizeDraft = Size;

const DECIMALS: Readonly<Record<PrintUnit | 'px', number>> = { px: 0, mm: 1, cm: 2, in: 2 };

/** The size with one side as it was typed. `ratio`, height to width, takes the other side along. */
export function typeSide(
  shown: SizeDraft,
  side: keyof SizeDraft,
  typed: number,
  ratio: number | null,
  unit: PrintUnit | 'px',
): SizeDraft {
  const draft = { ...shown, [side]: typed };
  if (ratio === null || !(typed > 0)) return draft;
  const other = side === 'width' ? 'height' : 'width';
  return { ...draft, [other]: roundTo(side === 'width' ? typed * ratio : typed / ratio, DECIMALS[unit]) };
}
