import { PER_INCH, type PrintUnit, type Size } from '@vantelle/design-format';
import type { Units } from '../../../../controls/words-and-numbers/real-units.ts';

/** Of each side of a page that is only seen on screens. */
const SHARE = 0.05;

/** Guides round the part of a page that no printer cuts into: a quarter of an inch from each edge. */
export function safeMargin(
  { width, height }: Size,
  { real, unit, perPx }: Units,
): { v: number[]; h: number[] } {
  const quarter = real ? (PER_INCH[unit as PrintUnit] * 0.25) / perPx : null;
  const across = quarter ?? width * SHARE;
  const down = quarter ?? height * SHARE;
  return { v: [across, width - across], h: [down, height - down] };
}
