import { clamp, clamp01, TAU, type RevealMask } from '@vantelle/design-format/video/index';
import type { MaskFrame, PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { farthest, softShape } from './soft-shape.ts';

/** Traces a shape about the middle. `reach` is the room that it has to cover on all sides in the end. */
type Trace = (g: Context2D, share: number, reach: number, mask: RevealMask, frame: MaskFrame) => void;

/** A shape that opens from the clip's middle, as soft as the person likes. */
const growing =
  (trace: Trace): PaintMask =>
  (g, mask, k, frame) => {
    const far = farthest(frame);
    const soft = clamp01(mask.softness) * far;
    g.translate(frame.w / 2, frame.h / 2);
    softShape(g, frame, soft, (layer) => trace(layer, k, far + soft / 2, mask, frame));
  };

export const circle = growing((g, share, reach) => g.arc(0, 0, share * reach, 0, TAU));

export const diamond = growing((g, share, reach) => {
  const side = share * reach * Math.SQRT2;
  for (const [x, y] of [
    [0, -side],
    [side, 0],
    [0, side],
    [-side, 0],
  ] as const)
    g.lineTo(x, y);
});

/** The inner radius of a star as a share of its outer one. */
export const STAR_INNER = 0.5;

/** How near the outline of a star with an outer radius of 1 comes to its middle. */
export function starReach(points: number, inner: number): number {
  const turn = Math.PI / points;
  const x = inner * Math.cos(turn) - 1;
  const y = inner * Math.sin(turn);
  // The nearest point of the edge from an outer corner, at (1, 0), to the next inner one.
  const along = clamp01(-x / (x * x + y * y));
  return Math.min(inner, Math.hypot(1 + along * x, along * y));
}

export const star = growing((g, share, reach, { count }) => {
  const points = clamp(Math.round(count), 4, 8);
  const outer = (share * reach) / starReach(points, STAR_INNER);
  for (let corner = 0; corner < 2 * points; corner++) {
    const angle = (corner / points - 0.5) * Math.PI;
    const radius = outer * (corner % 2 ? STAR_INNER : 1);
    g.lineTo(Math.cos(angle) * radius, Math.sin(angle) * radius);
  }
});

export const split = growing((g, share, _reach, { axis, softness }, { w, h, pad }) => {
  const wide = w / 2 + pad;
  const high = h / 2 + pad;
  const soft = (clamp01(softness) * Math.hypot(wide, high)) / 2;
  const [x, y] = axis === 'vertical' ? [share * (wide + soft), 2 * high] : [2 * wide, share * (high + soft)];
  g.rect(-x, -y, 2 * x, 2 * y);
});

export const clock = growing((g, share, reach, { angle, turn }) => {
  const from = ((angle % 360) / 360 - 0.25) * TAU;
  const isBack = turn === 'ccw';
  g.moveTo(0, 0);
  g.arc(0, 0, 2 * reach, from, from + share * TAU * (isBack ? -1 : 1), isBack);
});
