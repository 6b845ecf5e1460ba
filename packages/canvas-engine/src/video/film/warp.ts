import { bell, clamp, rgb, rgba, smooth, WHITE, type Rgb } from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { apart, fillAll, picture } from '../kit/place.ts';
import { fadeEdges, softLight } from '../kit/soft-layer.ts';
import { fillSpot } from '../kit/spots.ts';

function zoomed(g: Context2D, box: EffectBox, zoom: number): void {
  apart(g, () => {
    g.translate(box.w / 2, box.h / 2);
    g.scale(zoom, zoom);
    g.translate(-box.w / 2, -box.h / 2);
    picture(g, box);
  });
}

/** Larger and fainter copies of the picture, which it throws ahead. */
function drawEchoes(g: Context2D, box: EffectBox, near: number, grow: number, echoes: number): void {
  g.globalCompositeOperation = 'lighter';
  for (let echo = echoes; echo > 0; echo--) {
    g.globalAlpha = (0.5 * near * (1 - echo / (echoes + 1))) / Math.sqrt(echoes);
    zoomed(g, box, grow * (1 + (0.5 * near * echo) / echoes));
  }
}

/** A ring of light that widens round a glow. */
function drawLight(g: Context2D, { w, h }: EffectBox, q: number, halo: Rgb): void {
  const far = Math.hypot(w, h) / 2;
  const ring = bell(0.08, 0.78, q);
  const at = far * (0.15 + 0.95 * smooth(0.08, 0.78, q));
  const half = 0.18 * far;
  const glow = smooth(0.12, 0.7, q) * (1 - smooth(0.74, 1, q));
  g.globalCompositeOperation = 'lighter';
  const outer = at + half;
  fillSpot(g, w / 2, h / 2, outer, [
    [Math.max(0, at - half) / outer, rgba(halo, 0)],
    [Math.min(1, at / outer), rgba(halo, 0.85 * ring)],
    [1, rgba(halo, 0)],
  ]);
  fillSpot(g, w / 2, h / 2, far * (0.1 + 1.3 * smooth(0.12, 0.72, q)), [
    [0, rgba(WHITE, glow)],
    [0.45, rgba(WHITE, 0.9 * glow)],
    [0.75, rgba([255, 196, 236], 0.55 * glow)],
    [1, rgba([255, 196, 236], 0)],
  ]);
}

/** The picture rushes towards the viewer and is gone in a flash. */
export const warp: Effect = (g, box, q, { color, count }) => {
  const near = smooth(0, 0.7, q);
  const there = 1 - smooth(0.45, 0.72, q);
  const grow = 1 + 0.9 * near ** 2;
  const echoes = clamp(Math.round(count || 6), 3, 12);
  g.globalAlpha = there;
  if (there > 0) {
    softLight(g, box, (layer) => drawEchoes(layer, box, near, grow, echoes));
    zoomed(g, box, grow);
    fadeEdges(g, { ...box, isFilled: true }, Math.min(1, 3 * near));
  }
  g.globalAlpha = 1;
  g.globalCompositeOperation = 'lighter';
  softLight(g, box, (layer) => {
    drawLight(layer, box, q, rgb(color, '#41e2ff'));
    layer.fillStyle = rgba(WHITE, smooth(0.58, 0.72, q) * (1 - smooth(0.72, 0.95, q)));
    fillAll(layer, box);
  });
};
