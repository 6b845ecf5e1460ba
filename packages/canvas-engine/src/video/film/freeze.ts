import {
  bell,
  clamp,
  mix,
  rgb,
  rgba,
  rng,
  smooth,
  stepRng,
  TAU,
  WHITE,
  type Random,
  type Rgb,
} from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { blurred } from '../kit/light.ts';
import { apart, clipToBox, fillAll } from '../kit/place.ts';
import { fillStreak } from '../kit/spots.ts';
import { strokeFlake } from './snowflake.ts';

/** The picture blurs under frost that closes in from the corners. */
function frostOver(g: Context2D, box: EffectBox, q: number, frost: Rgb): void {
  const { w, h } = box;
  const creep = smooth(0, 0.6, q);
  const far = Math.hypot(w, h) / 2;
  blurred(g, box, 0.012 * smooth(0.1, 0.75, q), 1, 1 - smooth(0.42, 0.82, q));
  const inner = far * Math.max(0, 1 - 1.15 * creep);
  const outer = far * Math.max(0.01, 1.25 - 0.6 * creep);
  const ice = g.createRadialGradient(w / 2, h / 2, inner, w / 2, h / 2, outer);
  ice.addColorStop(0, rgba(frost, 0.12 * creep));
  ice.addColorStop(1, rgba(mix(frost, WHITE, 0.5), 0.85 * creep));
  g.globalCompositeOperation = 'source-atop';
  for (const layer of [ice, rgba(mix(frost, WHITE, 0.3), 0.55 * smooth(0.25, 0.7, q))]) {
    g.fillStyle = layer;
    fillAll(g, box);
  }
}

/** A place near one of the four edges. */
function nearEdge({ w, h }: EffectBox, side: number, along: number, inset: number): [x: number, y: number] {
  if (side < 0.5) return [along * w, (side < 0.25 ? inset : 1 - inset) * h];
  return [(side < 0.75 ? inset : 1 - inset) * w, along * h];
}

interface Ice {
  q: number;
  count: number;
  seed: number;
  frost: Rgb;
  /** What is left of it at the very end. */
  after: number;
}

function drawFlakes(
  g: Context2D,
  box: EffectBox,
  { q, count, seed, frost, after }: Ice,
  random: Random,
): void {
  const { w, h, D, px } = box;
  g.lineCap = 'round';
  for (let flake = 0; flake < count; flake++) {
    const side = random();
    const along = random();
    const inset = 0.28 * random();
    const turn = TAU * random();
    const size = 0.55 + 0.7 * random();
    const late = (1.2 * inset + 0.15 * random()) / 2;
    const radius = (0.16 * Math.min(w, h) + 0.03 * D) * size;
    const grown = smooth(late, late + 0.38, q);
    if (grown <= 0) continue;
    const [x, y] = nearEdge(box, side, along, inset);
    g.strokeStyle = rgba(mix(frost, WHITE, 0.6), Math.min(1, 1.5 * grown) * after);
    g.lineWidth = Math.max(px, 0.045 * radius);
    strokeFlake(g, { x, y, radius, grown, turn }, stepRng(seed, flake));
  }
}

function drawGlints(
  g: Context2D,
  { w, h }: EffectBox,
  { q, count, frost, after }: Ice,
  random: Random,
): void {
  g.globalCompositeOperation = 'lighter';
  for (let glint = 0; glint < 6 + Math.round(0.8 * count); glint++) {
    const x = random() * w;
    const y = random() * h;
    const when = 0.45 + 0.35 * random();
    const size = Math.min(w, h) * (0.02 + 0.035 * random());
    const light = bell(when - 0.12, Math.min(1, when + 0.3), q) * after;
    for (const [wide, high] of [
      [size, 0.08 * size],
      [0.08 * size, size],
    ] as const)
      fillStreak(g, x, y, wide, high, [
        [0, rgba(WHITE, light)],
        [0.4, rgba(frost, 0.5 * light)],
        [1, rgba(frost, 0)],
      ]);
  }
}

/** Frost closes over the picture while crystals grow in from its edges; then all of it fades. */
export const freeze: Effect = (g, box, q, { color, count, seed }) => {
  const frost = rgb(color, '#d6efff');
  const ice = { q, count: clamp(Math.round(count || 10), 4, 24), seed, frost, after: 1 - smooth(0.82, 1, q) };
  if (q < 0.82) apart(g, () => frostOver(g, box, q, frost));
  const random = rng(seed);
  clipToBox(g, box);
  drawFlakes(g, box, ice, random);
  drawGlints(g, box, ice, random);
};
