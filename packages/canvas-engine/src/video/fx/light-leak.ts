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

type Stops = readonly (readonly [at: number, colour: Rgb, alpha: number])[];

/** Fills all of the box and the room round it with colours that change along the way. */
function wash(
  g: Context2D,
  pad: number,
  { len, across }: Sweep,
  from: number,
  until: number,
  stops: Stops,
): void {
  const light = g.createLinearGradient(from, 0, until, 0);
  for (const [at, colour, alpha] of stops) light.addColorStop(at, rgba(colour, alpha));
  g.fillStyle = light;
  fillAll(g, { w: len, h: across, pad });
}

/** A band of light so far along the way, white in its middle. */
function drawStreak(g: Context2D, pad: number, way: Sweep, q: number, light: Rgb, on: number): void {
  const warm = mix(light, [255, 70, 140], 0.55);
  const hot = mix(light, WHITE, 0.6);
  const middle = (-0.45 + 1.9 * smooth(0, 0.85, q)) * way.len;
  wash(g, pad, way, middle - 0.55 * way.len, middle + 0.55 * way.len, [
    [0, warm, 0],
    [0.3, warm, 0.55 * on],
    [0.5, hot, 0.95 * on],
    [0.7, light, 0.6 * on],
    [1, light, 0],
  ]);
}

/** Warm light sweeps over the picture from a side and takes it along. */
export const lightLeak: Effect = (g, box, q, { color, direction }) => {
  const light = rgb(color, '#ff8a3d');
  const way = sweep(direction, box.w, box.h);
  const there = 1 - smooth(0.4, 0.78, q);
  if (there > 0) plain(g, box, there);
  const on = smooth(0, 0.25, q) * (1 - smooth(0.74, 0.96, q));
  if (on <= 0) return;
  const flood = 0.85 * on ** 2 * smooth(0.15, 0.6, q);
  g.globalCompositeOperation = 'lighter';
  softLight(g, box, (layer) => {
    layer.globalCompositeOperation = 'lighter';
    layer.transform(...way.matrix);
    drawStreak(layer, box.pad, way, q, light, on);
    wash(layer, box.pad, way, 0, way.len, [
      [0, mix(light, [255, 70, 140], 0.55), 0.45 * flood],
      [1, mix(light, WHITE, 0.25), flood],
    ]);
  });
};
