import { clamp, clamp01, smooth, sweep, TAU } from '@vantelle/design-format/video/index';
import type { PaintMask } from '../effect.ts';
import { fillAll } from '../kit/place.ts';

/** A soft edge that crosses the clip. */
export const gradient: PaintMask = (g, { direction, softness }, k, { w, h, pad }) => {
  const { len, across, matrix } = sweep(direction, w, h);
  const way = len + 2 * pad;
  const soft = Math.max(1, clamp01(softness) * way);
  const front = -pad + k * (way + soft);
  g.transform(...matrix);
  const edge = g.createLinearGradient(front - soft, 0, front, 0);
  // Several stops: a straight run from white to nothing shows where it begins.
  for (const at of [0, 0.15, 0.3, 0.5, 0.7, 0.85, 1])
    edge.addColorStop(at, `rgba(255, 255, 255, ${1 - smooth(0, 1, at)})`);
  g.fillStyle = edge;
  fillAll(g, { w: len, h: across, pad });
};

/** An edge that crosses the clip; `shape` tells how far ahead it is, from −1 to 1, at a share of the way across. */
const crossing =
  (steps: number, shape: (across: number, count: number, k: number) => number): PaintMask =>
  (g, { direction, count, depth }, k, { w, h, pad }) => {
    const { len, across, matrix } = sweep(direction, w, h);
    const turns = clamp(Math.round(count), 1, 24);
    const high = (clamp(depth, 0, 0.25) * len) / 2;
    const front = -pad - high + k * (len + 2 * pad + 2 * high);
    g.transform(...matrix);
    g.beginPath();
    g.moveTo(-pad - 1, -pad - 1);
    // As many teeth again as lie in the box lie beside it.
    for (let step = -steps * turns; step <= 2 * steps * turns; step++) {
      const at = step / (steps * turns);
      g.lineTo(Math.max(-pad - 1, front + high * shape(at, turns, k)), at * across);
    }
    g.lineTo(-pad - 1, 2 * across);
    g.lineTo(-pad - 1, -across);
    g.fill();
  };

export const zigzag = crossing(2, (at, teeth) => (Math.round(at * teeth * 2) % 2 ? 1 : -1));

/** Its waves run on while it crosses. */
export const wave = crossing(24, (at, waves, k) => Math.sin(TAU * (at * waves + 0.6 * k)));
