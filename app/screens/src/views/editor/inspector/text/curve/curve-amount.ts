import type { Curve } from '../../../page/letters/typography.ts';
import { clamp, roundTo } from '../../../../../controls/words-and-numbers/rounding.ts';

/** Effects whose letters grow or shrink along the line; the others bend it round a circle. */
const SIZED = new Set(['smallToLarge', 'largeToSmallTop', 'largeToSmallBottom', 'bulge']);

export const isSized = (effect: string): boolean => SIZED.has(effect);

/** At the full amount the smallest letters are a tenth of the largest. */
const LEAST = 0.1;

export const smallSize = (size: number, amount: number): number =>
  roundTo(size * (1 - (clamp(amount, 1, 100) / 100) * (1 - LEAST)), 2);

/** How strongly a text is bent, from 1 to 100. */
export function curveAmount({ effect, radius, min, max, small, large }: Curve): number {
  if (isSized(effect)) return clamp(Math.round(((1 - small / large) / (1 - LEAST)) * 100), 1, 100);
  // A text that was bent while it was longer has a wider circle than it can be given now.
  return clamp(Math.round(100 - ((radius - min) / Math.max(1, max - min)) * 99), 1, 100);
}

/** What to set on a text for this amount. */
export function bendOf({ effect, min, max, size }: Curve, amount: number): Record<string, number> {
  if (isSized(effect)) return { largeFont: size, smallFont: smallSize(size, amount) };
  return { radius: Math.round(min + ((100 - amount) / 99) * Math.max(1, max - min)) };
}
