import { hex } from '../../../../controls/colour/colour.ts';

/** Seen where nothing is painted. */
const NOTHING = 'repeating-conic-gradient(#d9d9d9 0 25%, #ffffff 0 50%) 0 0 / 8px 8px';

/**
 * The paint of a small swatch, for a style sheet: one colour, the colours of a gradient running into each other, or up
 * to four colours side by side. What is no colour is left out, since designs come from strangers.
 */
export function chipPaint(colours: readonly unknown[], isGradient = false): string {
  const known = colours.map(hex).filter((colour) => colour !== null);
  if (known.length < 2) return known[0] ?? NOTHING;
  if (isGradient) return `linear-gradient(135deg, ${known.join(', ')})`;
  const [first, ...more] = known.slice(0, 4);
  return `conic-gradient(${[first, ...more, first].join(', ')})`;
}
