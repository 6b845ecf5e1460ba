import {
  clamp,
  mix,
  rgb,
  rgba,
  rng,
  smooth,
  sweep,
  TAU,
  type Random,
  type RevealMask,
  type Rgb,
} from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { fillAll, plain } from '../kit/place.ts';
import { softLayer } from '../kit/soft-layer.ts';
import { fillStreak, type Stops } from '../kit/spots.ts';

/** Where the fire is: it runs along the way `u`, and is ragged across it. */
interface Front {
  len: number;
  across: number;
  u: number;
  tall: number;
  edge(v: number): number;
}

/** The ragged edge of the fire. Its waves drift, so that it flickers. */
function raggedEdge(random: Random, across: number, tall: number, q: number): Front['edge'] {
  const waves = [0, 1, 2, 3, 4].map((wave) => ({
    turns: ((wave + 1) * (1.3 + random()) * TAU) / across,
    phase: TAU * random(),
    high: ((0.5 + random()) / (wave + 1.2)) * 0.35 * tall,
    drift: 6 * (random() - 0.5) * q,
  }));
  return (v) =>
    waves.reduce((sum, { turns, phase, high, drift }) => sum + high * Math.sin(turns * v + phase + drift), 0);
}

function frontOf(box: EffectBox, q: number, { direction, size, seed }: RevealMask): Front {
  const { len, across } = sweep(direction, box.w, box.h);
  const tall = clamp(size || 0.16, 0.05, 0.4) * Math.min(len, across) + 0.04 * Math.max(len, across);
  const start = -box.pad - 2.4 * tall;
  const u = start + smooth(0, 0.82, q) * (len + box.pad + 1.4 * tall - start);
  return { len, across, u, tall, edge: raggedEdge(rng(seed), across, tall, q) };
}

/** The picture darkens before the fire reaches it. */
function char(g: Context2D, pad: number, { len, across, u, tall }: Front, amount: number): void {
  const burnt = g.createLinearGradient(u, 0, u + 2.2 * tall, 0);
  burnt.addColorStop(0, rgba([25, 10, 4], 0.95 * amount));
  burnt.addColorStop(0.35, rgba([70, 25, 6], 0.6 * amount));
  burnt.addColorStop(1, rgba([70, 25, 6], 0));
  g.globalCompositeOperation = 'source-atop';
  g.fillStyle = burnt;
  fillAll(g, { w: len, h: across, pad });
}

/** All that lies behind the front is gone. */
function burn(g: Context2D, pad: number, { len, across, u, edge }: Front): void {
  const back = -len - 2 * pad;
  g.globalCompositeOperation = 'destination-out';
  g.fillStyle = '#000000';
  g.beginPath();
  g.moveTo(back, -pad);
  for (let step = 0; step <= 48; step++) {
    const v = -pad + (step / 48) * (across + 2 * pad);
    g.lineTo(u + edge(v), v);
  }
  g.lineTo(back, across + pad);
  g.fill();
}

const flameStops = (flame: Rgb, lit: number): Stops => [
  [0, rgba([255, 250, 225], 0.95 * lit)],
  [0.22, rgba(mix(flame, [255, 236, 120], 0.6), 0.85 * lit)],
  [0.55, rgba(flame, 0.55 * lit)],
  [0.8, rgba([255, 70, 120], 0.22 * lit)],
  [1, rgba([255, 40, 90], 0)],
];

function flames(g: Context2D, pad: number, front: Front, q: number, lit: number, mask: RevealMask): void {
  const { len, across, tall } = front;
  const stops = flameStops(rgb(mask.color, '#ff9a1f'), lit);
  const tongues = clamp(Math.round((30 * across) / Math.min(len, across)), 16, 240);
  const random = rng((mask.seed ^ 0x9e3779b9) >>> 0);
  g.globalCompositeOperation = 'lighter';
  for (let tongue = 0; tongue < tongues; tongue++) {
    const v = -0.3 * pad + ((tongue + random()) / tongues) * (across + 0.6 * pad);
    const phase = TAU * random();
    const speed = 8 + 10 * random();
    const size = tall * (0.55 + 0.6 * random());
    const life = 0.65 + 0.35 * Math.sin(phase + q * speed);
    const u = Math.min(front.u + front.edge(v), len + 0.2 * pad) - 0.15 * size;
    // Flames are longer than wide, and lick back over what they have burnt.
    const long = size * life * (0.7 + 0.3 * lit);
    fillStreak(g, u - 0.35 * long, v, 1.25 * long, 0.62 * long, stops);
  }
}

/** A ragged front of flames crosses the clip from one side and burns it away. */
export const fire: Effect = (g, box, q, mask) => {
  const front = frontOf(box, q, mask);
  plain(g, box);
  g.transform(...sweep(mask.direction, box.w, box.h).matrix);
  char(g, box.pad, front, smooth(0, 0.05, q));
  burn(g, box.pad, front);
  const lit = smooth(0, 0.06, q) * (1 - smooth(0.8, 1, q));
  if (lit <= 0) return;
  const { len, across, u, tall } = front;
  const x = Math.min(u, len) - 2.6 * tall;
  const height = across + 2 * box.pad;
  g.globalCompositeOperation = 'lighter';
  softLayer(g, { x, y: -box.pad, width: 5.2 * tall, height }, (layer) =>
    flames(layer, box.pad, front, q, lit, mask),
  );
};
