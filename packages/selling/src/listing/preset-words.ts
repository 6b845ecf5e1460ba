import { printInches, type SizedDocument } from '@vantelle/design-format/print/print';
import { PRESETS, presetSpec, type PresetSpec } from '@vantelle/design-format/sizes/presets';
import { screenPixels } from '@vantelle/design-format/sizes/screen-size';

/** The first ready size that a design has, or null: that of its print, else its pixels or those of its canvas. */
export function matchPreset(doc: SizedDocument): PresetSpec | null {
  const inches = sizeWith('x', printInches(doc));
  const canvas = `${Math.round(doc.width)}x${Math.round(doc.height)}`;
  const pixels = sizeWith('x', screenPixels(doc));
  const isSame = (spec: PresetSpec): boolean => {
    if (inches) return sizeWith('x', spec.inches) === inches;
    if (!spec.inches) return sizeWith('x', spec.pixelsAtDpi) === pixels;
    return `${Math.round(spec.canvas.width)}x${Math.round(spec.canvas.height)}` === canvas;
  };
  return PRESETS.map(presetSpec).find(isSame) ?? null;
}

/** What a ready size is for, in lower case: "gift tag" of "Gift tag 2 × 3.5 in". Empty when its name begins with the size. */
export function productFrom(label: string): string {
  const [words] = ` ${label}`.split(/\s(?=\d)/);
  return words!
    .toLowerCase()
    .replace(/[^a-z0-9 ]/g, '')
    .trim();
}

/** Words of a sentence, in which papers keep their capital: "a printable A6 card". */
export const withPapers = (words: string): string =>
  words.replace(/\b[ab]\d\b/g, (paper) => paper.toUpperCase());

/** A number with at most so many decimals, and no zeros at its end. */
export const trimmed = (value: number, decimals = 2): string => String(Number(value.toFixed(decimals)));

/** A size between its two numbers: "5 x 7". */
export const sizeWith = (between: string, size: { width: number; height: number } | null): string =>
  size ? `${trimmed(size.width)}${between}${trimmed(size.height)}` : '';
