import { clamp, clamp01, rgba, smooth, TAU, WHITE } from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { smear } from '../kit/copies.ts';
import { blurred } from '../kit/light.ts';
import { apart, clipToBox, inBox, plain } from '../kit/place.ts';

/** The picture brightens to a white box that shines softly beyond its edges, and fades. */
export const flash: Effect = (g, box, q) => {
  const white = q < 0.5 ? smooth(0.04, 0.5, q) : 1 - smooth(0.5, 0.94, q);
  if (q < 0.5) {
    plain(g, box);
    apart(g, () => {
      g.globalCompositeOperation = 'lighter';
      plain(g, box, clamp01(1.2 * white));
    });
  }
  if (white <= 0) return;
  apart(g, () => {
    g.shadowColor = rgba(WHITE, 0.85 * white);
    g.shadowBlur = Math.max(1, 0.7 * box.pad * box.s);
    g.fillStyle = rgba(WHITE, white);
    g.fillRect(0, 0, box.w, box.h);
  });
};

/** The picture goes out of focus, comes a little nearer as lenses do, and is gone. */
export const focus: Effect = (g, box, q, { size }) =>
  blurred(
    g,
    box,
    clamp(size, 0.005, 0.1) * smooth(0, 0.85, q),
    1 + 0.05 * smooth(0, 1, q),
    1 - smooth(0.5, 0.98, q),
  );

/** What a picture draws round its box fades, where it would be cut off. */
function fadeRound(g: Context2D, box: EffectBox, alpha: number): void {
  const { w, h, pad } = box;
  g.beginPath();
  g.rect(-pad, -pad, w + 2 * pad, h + 2 * pad);
  g.rect(0, 0, w, h);
  g.clip('evenodd');
  plain(g, box, alpha);
}

/** The picture is whipped out of its box, with a streak behind it. */
export const whip: Effect = (g, box, q, { direction }) => {
  const isAcross = direction === 'left' || direction === 'right';
  const sign = direction === 'left' || direction === 'up' ? -1 : 1;
  const travel = (at: number): number => sign * 1.6 * (isAcross ? box.w : box.h) * clamp01(at) ** 2.4;
  const now = travel(q);
  const streak = travel(q) - travel(q - 0.14);
  apart(g, () => {
    clipToBox(g, box);
    smear(g, box, isAcross ? { dx: now, dy: 0, sx: streak, sy: 0 } : { dx: 0, dy: now, sx: 0, sy: streak });
  });
  const round = 1 - smooth(0, 0.12, q);
  if (round > 0) apart(g, () => fadeRound(g, box, round));
};

type Corner = readonly [x: number, y: number];

/** The blades' edges, dark with a light rim: each runs on past its corner. */
function drawBlades(g: Context2D, { px, D }: EffectBox, corners: readonly Corner[], edge: number): void {
  g.lineCap = 'round';
  g.beginPath();
  for (const [at, [x, y]] of corners.entries()) {
    const [nextX, nextY] = corners[(at + 1) % corners.length]!;
    g.moveTo(x, y);
    g.lineTo(nextX + 0.7 * (nextX - x), nextY + 0.7 * (nextY - y));
  }
  g.strokeStyle = rgba([18, 18, 22], 0.9 * edge);
  g.lineWidth = Math.max(px, 0.007 * D);
  g.stroke();
  g.strokeStyle = rgba(WHITE, 0.3 * edge);
  g.lineWidth = Math.max(px, 0.0022 * D);
  g.stroke();
}

/** The blades of a lens close over the picture and turn. */
export const iris: Effect = (g, box, q, { count }) => {
  const { w, h, px } = box;
  const blades = clamp(Math.round(count || 6), 5, 8);
  const far = ((Math.hypot(w, h) / 2 + 2 * px) / Math.cos(Math.PI / blades)) * 1.02;
  const at = clamp01(q / 0.96);
  const radius = far * (1 - (at < 0.5 ? 2 * at * at : 1 - (2 - 2 * at) ** 2 / 2));
  if (radius <= 0) return;
  const corners = Array.from({ length: blades }, (_, blade): Corner => {
    const angle = ((blade + 0.8 * q) / blades - 0.25) * TAU;
    return [w / 2 + radius * Math.cos(angle), h / 2 + radius * Math.sin(angle)];
  });
  apart(g, () => {
    g.beginPath();
    for (const [x, y] of corners) g.lineTo(x, y);
    g.clip();
    plain(g, box);
  });
  inBox(g, box);
  clipToBox(g, box);
  drawBlades(g, box, corners, smooth(0, 0.06, q) * (1 - smooth(0.9, 0.96, q)));
};
