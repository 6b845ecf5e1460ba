import { clamp, clamp01, rng, smooth, TAU, type Random } from '@vantelle/design-format/video/index';
import type { MaskFrame, PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { fillAll } from '../kit/place.ts';
import { softLayer } from '../kit/soft-layer.ts';
import { fillSpot, type Stops } from '../kit/spots.ts';

interface Puff {
  x: number;
  y: number;
  radius: number;
  /** How much of it is sprayed, from 0 to 1. */
  there: number;
  /** What its drops follow from. */
  seed: number;
}

/** Puffs in a seeded order, near enough to each other to cover the clip. */
function puffs({ w, h, pad }: MaskFrame, radius: number, k: number, random: Random): Puff[] {
  const pitch = 0.95 * radius;
  const [columns, rows] = [w, h].map((length) => Math.ceil((length + 2 * pad) / pitch) + 1) as [
    number,
    number,
  ];
  return Array.from({ length: columns * rows }, (_, at) => ({
    x: -pad + ((at % columns) + 0.8 * (random() - 0.5)) * pitch,
    y: -pad + (Math.floor(at / columns) + 0.8 * (random() - 0.5)) * pitch,
    radius: radius * (0.8 + 0.5 * random()),
    there: clamp01((k - 0.76 * random()) / 0.16),
    seed: 2 ** 32 * random(),
  }));
}

/** Fine drops round the puffs. */
function splatter(g: Context2D, sprayed: readonly Puff[], drops: number): void {
  g.beginPath();
  for (const { x, y, radius, there, seed } of sprayed) {
    const random = rng(seed);
    for (let drop = 0; drop < drops; drop++) {
      const angle = random() * TAU;
      const far = radius * (0.65 + 0.8 * random() ** 2);
      const size = random() ** 3;
      const dropX = x + Math.cos(angle) * far;
      const dropY = y + Math.sin(angle) * far;
      const dot = radius * (0.012 + 0.045 * size) * there;
      g.moveTo(dropX + dot, dropY);
      g.arc(dropX, dropY, dot, 0, TAU);
    }
  }
  g.fill();
}

const PAINT: Stops = [
  [0, '#ffffff'],
  [0.6, 'rgba(255, 255, 255, 0.95)'],
  [0.8, 'rgba(255, 255, 255, 0.35)'],
  [1, 'rgba(255, 255, 255, 0)'],
];

/** Paint from a can, in puffs that cover the clip in the end. */
export const spray: PaintMask = (g, { size, seed }, k, frame) => {
  const { w, h, pad } = frame;
  const all = puffs(frame, 0.75 * clamp(size, 0.02, 0.4) * Math.max(w, h), k, rng(seed));
  const sprayed = all.filter(({ there }) => there > 0);
  softLayer(g, { x: -pad, y: -pad, width: w + 2 * pad, height: h + 2 * pad }, (layer) => {
    for (const { x, y, radius, there } of sprayed) fillSpot(layer, x, y, radius * (0.5 + 0.5 * there), PAINT);
  });
  splatter(g, sprayed, Math.min(40, Math.round(3000 / all.length)));
  g.globalAlpha = smooth(0.82, 1, k);
  g.fillStyle = '#ffffff';
  fillAll(g, frame);
};
