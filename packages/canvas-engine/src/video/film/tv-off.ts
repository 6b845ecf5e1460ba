import { clamp01, mix, rgb, rgba, smooth, WHITE, type Rgb } from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { apart, fillAll, picture } from '../kit/place.ts';
import { fillStreak } from '../kit/spots.ts';

/** The picture as it collapses into a line across the middle, paler and with deeper lines the thinner it is. */
function squeeze(g: Context2D, box: EffectBox, q: number, colour: Rgb, draw: () => void): void {
  const { w, h, pad } = box;
  const flat = smooth(0, 0.45, q);
  const pitch = 0.011 * h;
  g.translate(w / 2, h / 2);
  g.scale(1 - 0.985 * smooth(0.42, 0.78, q), 1 - 0.988 * flat);
  g.translate(-w / 2, -h / 2);
  g.globalAlpha = 1 - smooth(0.38, 0.5, q);
  draw();
  g.globalCompositeOperation = 'source-atop';
  g.fillStyle = rgba(mix(colour, WHITE, 0.5), 0.9 * flat);
  fillAll(g, box);
  g.globalCompositeOperation = 'destination-out';
  g.fillStyle = rgba([0, 0, 0], 0.15 * smooth(0, 0.06, q) + 0.55 * flat);
  g.beginPath();
  for (let line = 0; line * pitch < h; line += 2) g.rect(-pad, line * pitch, w + 2 * pad, pitch);
  g.fill();
}

/** The line is white inside its glow, and both run out at its ends. */
function drawLine(g: Context2D, { w, h, px }: EffectBox, q: number, colour: Rgb, glow: number): void {
  const on = smooth(0.3, 0.46, q) * (1 - smooth(0.72, 0.84, q));
  const long = w * (1 - 0.985 * smooth(0.42, 0.78, q));
  const thick = Math.max(0.012 * h, 2 * px);
  if (on <= 0) return;
  for (const [tone, half, alpha] of [
    [colour, 4 * thick, 0.6 * on * glow],
    [WHITE, 1.3 * thick, on],
  ] as const)
    fillStreak(g, w / 2, h / 2, 0.62 * long, half, [
      [0, rgba(tone, alpha)],
      [0.45, rgba(tone, 0.85 * alpha)],
      [0.8, rgba(tone, 0.25 * alpha)],
      [1, rgba(tone, 0)],
    ]);
}

function drawStar(g: Context2D, { w, h, pad }: EffectBox, q: number, colour: Rgb, glow: number): void {
  const star = smooth(0.62, 0.76, q) * (1 - smooth(0.86, 1, q));
  const size = Math.min(w, h) * (0.16 - 0.1 * smooth(0.76, 1, q));
  const long = Math.min(w / 2 + 0.8 * pad, 6 * size) * (0.5 + 0.5 * star);
  if (star <= 0) return;
  fillStreak(g, w / 2, h / 2, size, size, [
    [0, rgba(WHITE, star)],
    [0.18, rgba(WHITE, 0.9 * star)],
    [0.45, rgba(colour, 0.45 * star * glow)],
    [1, rgba(colour, 0)],
  ]);
  for (const [wide, high] of [
    [long, 0.05 * size],
    [0.04 * size, 1.6 * size],
  ] as const)
    fillStreak(g, w / 2, h / 2, wide, high, [
      [0, rgba(WHITE, star)],
      [0.3, rgba(colour, 0.6 * star * glow)],
      [1, rgba(colour, 0)],
    ]);
}

/** An old screen is switched off: a line, a point, and a star of light that dies. */
export const tvOff: Effect = (g, box, q, { color, softness, axis }) => {
  const colour = rgb(color, '#dff1ff');
  const glow = 0.25 + 0.75 * clamp01(softness);
  const isStanding = axis === 'vertical';
  // A standing line is a lying one with across and down exchanged, which the picture itself must not be.
  const lying = isStanding ? { ...box, w: box.h, h: box.w } : box;
  const exchange = (): void => (isStanding ? g.transform(0, 1, 1, 0, 0, 0) : undefined);
  const draw = (): void =>
    apart(g, () => {
      exchange();
      picture(g, box);
    });
  exchange();
  apart(g, () => squeeze(g, lying, q, colour, draw));
  g.globalCompositeOperation = 'lighter';
  drawLine(g, lying, q, colour, glow);
  drawStar(g, lying, q, colour, glow);
};
