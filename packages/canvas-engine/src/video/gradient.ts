import { TAU, type Box } from '@vantelle/design-format/video/index';
import type { Context2D } from './host.ts';

/** A gradient through the middle of a box, with its colours evenly apart: 0 degrees to the right, 90 down. */
export function linearGradient(
  g: Context2D,
  { x, y, width, height }: Box,
  degrees: number,
  colours: readonly string[],
): CanvasGradient {
  const angle = (degrees / 360) * TAU;
  const half = Math.hypot(width, height) / 2;
  const dx = Math.cos(angle) * half;
  const dy = Math.sin(angle) * half;
  const midX = x + width / 2;
  const midY = y + height / 2;
  const gradient = g.createLinearGradient(midX - dx, midY - dy, midX + dx, midY + dy);
  for (const [at, colour] of colours.entries()) {
    // Unlike a fill, a gradient fails on a colour that is none, and the whole frame with it.
    if (CSS.supports('color', colour)) gradient.addColorStop(at / Math.max(1, colours.length - 1), colour);
  }
  return gradient;
}
