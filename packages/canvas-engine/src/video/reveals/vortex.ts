import { clamp, clamp01, TAU } from '@vantelle/design-format/video/index';
import type { PaintMask } from '../effect.ts';
import { farthest } from './soft-shape.ts';

/** Spiral arms that open from the middle out while the figure unwinds. */
export const vortex: PaintMask = (g, { count, turn, depth }, k, frame) => {
  const arms = clamp(Math.round(count), 1, 8);
  const way = turn === 'ccw' ? -1 : 1;
  const twist = clamp(depth, 0, 1.5) * TAU;
  const px = 1 / frame.scale;
  const sector = TAU / arms;
  const rim = farthest(frame) + 2 * px;
  const steps = clamp(Math.ceil(20 * twist), 48, 160);
  const width = (radius: number): number => {
    const open = clamp01((k - (0.5 * radius) / rim) / 0.45);
    return open >= 0.999 ? sector + (2 * px) / Math.max(radius, px) : sector * open;
  };
  g.translate(frame.w / 2, frame.h / 2);
  g.beginPath();
  for (let arm = 0; arm < arms; arm++) {
    const base = arm * sector + (way * (1 - k) * Math.PI) / 2;
    const to = (radius: number, aside: number): void => {
      const angle = base + way * ((twist * radius) / rim + aside);
      g.lineTo(radius * Math.cos(angle), radius * Math.sin(angle));
    };
    g.moveTo(0, 0);
    for (let step = 1; step <= steps; step++) to((step / steps) * rim, 0);
    for (let step = 1; step < 24; step++) to(rim, (width(rim) * step) / 24);
    for (let step = steps; step > 0; step--) to((step / steps) * rim, width((step / steps) * rim));
    g.closePath();
  }
  g.fill();
};
