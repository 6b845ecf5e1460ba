import { clamp01, smooth, sweep } from '@vantelle/design-format/video/index';
import type { PaintMask } from '../effect.ts';
import { clouds } from './clouds.ts';
import { paintField } from './field.ts';

/** Ink runs in from a side, in fingers that meet. */
export const ink: PaintMask = (g, { direction, softness, seed }, k, frame) => {
  const { w, h, pad } = frame;
  const { len, across, matrix } = sweep(direction, w, h);
  const cloud = clouds(seed);
  const pitch = 0.22 * Math.max(len, across);
  const soft = 0.02 + 0.36 * clamp01(softness);
  const front = 0.1 + k * (1.4 + soft);
  g.transform(...matrix);
  paintField(g, { ...frame, w: len, h: across }, (u, v) => {
    // Turned, so that no edge runs along the clip's own.
    const x = (0.8 * u + 0.6 * v) / pitch;
    const y = (0.8 * v - 0.6 * u) / pitch;
    const rough =
      0.62 * cloud(x, y) + 0.26 * cloud(2.1 * y + 5, 2.1 * x) + 0.12 * cloud(5.1 * x, 5.1 * y + 9);
    return smooth(0, soft, front - (u + pad) / (len + 2 * pad) - 0.6 * rough);
  });
};
