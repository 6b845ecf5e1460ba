import { clamp, clamp01, TAU } from '@vantelle/design-format/video/index';
import type { PaintMask } from '../effect.ts';
import { farthest, softShape } from './soft-shape.ts';

/** A disc that widens behind rings, which run out ahead of it and are thinner the further out they are. */
export const ripple: PaintMask = (g, { count, softness }, k, frame) => {
  const rings = clamp(Math.round(count), 1, 8);
  const far = farthest(frame);
  const spread = 0.55 * far;
  const gap = (0.55 * far) / rings;
  const thick = (ring: number): number => gap * 0.6 * (1 - (0.5 * (ring - 1)) / rings);
  const soft = clamp01(softness) * thick(rings);
  const disc = -spread + k * (far + soft + spread + 2 / frame.scale);
  g.translate(frame.w / 2, frame.h / 2);
  softShape(g, frame, soft, (layer) => {
    if (disc > 0) layer.arc(0, 0, disc, 0, TAU);
    for (let ring = 1; ring <= rings; ring++) {
      const [inner, outer] = [-1, 1].map((side) => disc + ring * gap + (side * thick(ring)) / 2) as [
        number,
        number,
      ];
      if (inner <= 0) continue;
      layer.moveTo(outer, 0);
      layer.arc(0, 0, outer, 0, TAU);
      layer.moveTo(inner, 0);
      layer.arc(0, 0, inner, 0, TAU, true);
    }
  });
};
