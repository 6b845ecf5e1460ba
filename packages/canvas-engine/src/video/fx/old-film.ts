import { rgba, smooth, TAU, WHITE, type Random } from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { graded } from '../kit/light.ts';
import { grain } from '../kit/noise.ts';
import { fade, fillAll } from '../kit/place.ts';
import { lookOf, strength } from './steps.ts';

function drawScratches(
  g: Context2D,
  { w, h, D, px }: EffectBox,
  count: number,
  old: number,
  random: Random,
): void {
  for (let scratch = 0; scratch < count; scratch++) {
    const x = random() * w;
    g.fillStyle = random() < 0.5 ? rgba([30, 20, 10], 0.55 * old) : rgba([255, 248, 230], 0.45 * old);
    g.fillRect(x, 0, Math.max(px, 0.0015 * D), h);
  }
}

function drawSpecks(
  g: Context2D,
  { w, h, D, px }: EffectBox,
  count: number,
  old: number,
  random: Random,
): void {
  g.fillStyle = rgba([25, 18, 10], 0.6 * old);
  for (let speck = 0; speck < count; speck++) {
    g.beginPath();
    g.arc(random() * w, random() * h, Math.max(px, 0.004 * D * random()), 0, TAU);
    g.fill();
  }
}

function darkenCorners(g: Context2D, box: EffectBox, amount: number): void {
  const { w, h } = box;
  const radius = Math.hypot(w, h) / 2;
  const dark = g.createRadialGradient(w / 2, h / 2, 0.45 * radius, w / 2, h / 2, 1.05 * radius);
  dark.addColorStop(0, rgba([40, 25, 10], 0));
  dark.addColorStop(1, rgba([40, 25, 10], amount));
  g.fillStyle = dark;
  fillAll(g, box);
}

/** Sepia, grain, scratches and a lamp that isn't steady. */
export const oldFilm: Effect = (g, box, q, mask) => {
  const { step, random } = lookOf(q, mask, 12);
  const old = smooth(0, 0.55, q);
  const much = strength(mask);
  const off = smooth(0.68, 0.96, q);
  graded(g, box, { colour: [168, 128, 84], amount: old, contrast: 0.25 * old });
  const light = (random() - 0.5) * 0.3 * old * much - 0.45 * off;
  g.globalCompositeOperation = 'source-atop';
  g.fillStyle = rgba(light > 0 ? WHITE : [0, 0, 0], Math.abs(light));
  fillAll(g, box);
  grain(g, box, { seed: mask.seed, step, amount: 0.4 * old * much, size: 0.0035 });
  drawScratches(g, box, Math.floor(random() * 3 * much + old), old, random);
  drawSpecks(g, box, Math.round(4 * old * much), old, random);
  darkenCorners(g, box, 0.6 * old);
  fade(g, box, (1 - off) * (off > 0 && random() < off ? 0.55 : 1));
};
