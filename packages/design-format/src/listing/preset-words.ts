import { PRESETS, presetSpec, type PresetSpec } from '../presets.ts';

/** The first ready size whose canvas a design has, or null. */
export function matchPreset({ width, height }: { width: number; height: number }): PresetSpec | null {
  const [wide, high] = [Math.round(width), Math.round(height)];
  if (!wide || !high) return null;
  for (const preset of PRESETS) {
    const spec = presetSpec(preset);
    if (Math.round(spec.canvas.width) === wide && Math.round(spec.canvas.height) === high) return spec;
  }
  return null;
}

/** What a ready size is for, in lower case: "gift tag" of "Gift tag 2 × 3.5 in". Empty when its name begins with the size. */
export function productFrom(label: string): string {
  const [words] = ` ${label}`.split(/\s(?=\d)/);
  return words!
    .toLowerCase()
    .replace(/[^a-z0-9 ]/g, '')
    .trim();
}

/** A number with at most so many decimals, and no zeros at its end. */
export const trimmed = (value: number, decimals = 2): string => String(Number(value.toFixed(decimals)));

/** A size between its two numbers: "5 x 7". */
export const sizeWith = (between: string, size: { width: number; height: number } | null): string =>
  size ? `${trimmed(size.width)}${between}${trimmed(size.height)}` : '';
