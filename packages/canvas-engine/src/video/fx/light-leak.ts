import {
  mix,
  rgb,
  rgba,
  smooth,
  sweep,
  WHITE,
  type Rgb,
  type Sweep,
} from '@vantelle/design-format/video/index';
import type { Effect } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { fillAll, plain } from '../kit/place.ts';
import { softLight } from '../kit/soft-layer.ts';

/** A band of light so far along the way, white in its middle, over all of the box. */
function drawStreak(
  g: Context2D,
  pad: number,
  { len, across }: Sweep,
  q: number,
  light: Rgb,
  on: number,
): void {
  const warm = mix(light, [255, 70, 140], 0.55);
  const hot = mix(light, WHITE, 0.6);
  const middle = (-0.45 + 1.9 * smooth(0, 0.85, q)) * len;
  const streak = g.createLinearGradient(middle - 0.55 * len, 0, middle + 0.55 * len, 0);
  streak.addColorStop(0, rgba(warm, 0));
  streak.addColorStop(0.3, rgba(warm, 0.55 * on));
  streak.addColorStop(0.5, rgba(hot, 0.95 * on));
  streak.addColorStop(0.7, rgba(light, 0.6 * on));
  streak.addColorStop(1, rgba(light, 0));
  g.fillStyle = streak;
  fillAll(g, { w: len, h: across, pad });
}

/** Warm light sweeps over the picture from a side and takes it along. */
export const lightLeak: Effect = (g, box, q, { color, direction }) => {
  const light = rgb(color, '#ff8a3d');
  const way = sweep(direction, box.w, box.h);
  const there = 1 - smooth(0.4, 0.78, q);
  if (there > 0) plain(g, box, there);
  const on = smooth(0, 0.25, q) * (1 - smooth(0.74, 0.96, q));
  if (on <= 0) return;
  g.globalCompositeOperation = 'lighter';
  softLight(g, box, (layer) => {
    layer.globalCompositeOperation = 'lighter';
    layer.fillStyle = rgba(mix(light, WHITE, 0.25), 0.85 * on * smooth(0.15, 0.6, q));
    fillAll(layer, box);
    layer.transform(...way.matrix);
    drawStreak(layer, box.pad, way, q, light, on);
  });
};
