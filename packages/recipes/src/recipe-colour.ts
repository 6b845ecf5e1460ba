/*
 * Brings stored colours into the forms that COLOR allows: hex and “transparent” pass in lower
 * case, rgb() and rgba() are converted, and other strings give undefined.
 */
import { list, record } from '@vantelle/design-format/records';
import { COLOR } from './types.ts';

const FUNCTIONAL = /^rgba?\(\s*([\d.]+)\s*,\s*([\d.]+)\s*,\s*([\d.]+)\s*(?:,\s*([\d.]+)\s*)?\)$/i;

const byte = (value: number): string =>
  Math.min(255, Math.max(0, Math.round(value)))
    .toString(16)
    .padStart(2, '0');

/** A stored colour as recipes write it, or undefined; of a gradient the first one, which `onGradient` hears of. */
export function recipeColour(value: unknown, onGradient?: () => void): string | undefined {
  if (typeof value !== 'string') {
    const [first] = list(record(value).colorStops);
    if (first === undefined) return undefined;
    onGradient?.();
    return recipeColour(record(first).color);
  }
  const written = value.trim().toLowerCase();
  if (COLOR.test(written)) return written;
  const [, ...parts] = FUNCTIONAL.exec(written) ?? [];
  if (!parts.length) return undefined;
  // A missing alpha counts as 1. For rgba(255, 0, 0, 0.5), 0.5 × 255 is 127.5, which rounds to
  // 128, or 80 in hex: #ff000080.
  const [red = 0, green = 0, blue = 0, alpha = 1] = parts.map((part) => Number(part ?? 1));
  if (alpha === 0) return 'transparent';
  return `#${[red, green, blue, ...(alpha < 1 ? [alpha * 255] : [])].map(byte).join('')}`;
}
