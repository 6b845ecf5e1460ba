import {
  clamp01,
  mix,
  rgb,
  rgba,
  smooth,
  stepRng,
  TAU,
  type RevealMask,
} from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { fillAll, plain } from '../kit/place.ts';
import { softLight } from '../kit/soft-layer.ts';
import { fillSpot } from '../kit/spots.ts';

/** Where puffs gather: all over a photo, but only round the middle of a text, whose smoke has to end before its box does. */
interface Room {
  inset: number;
  /** What their sizes and their rise are shares of. */
  size: number;
  rise: number;
}

function roomFor({ w, h, D, isFilled }: EffectBox): Room {
  const side = Math.min(w, h);
  return isFilled
    ? { inset: 0, size: D, rise: h }
    : { inset: 0.16 * side, size: 0.95 * side, rise: 0.25 * h };
}

/** Puffs that gather, rise and swell until nothing is left of them. */
function drawPuffs(g: Context2D, box: EffectBox, q: number, mask: RevealMask): void {
  const { inset, size, rise } = roomFor(box);
  const wide = box.w - 2 * inset;
  const high = box.h - 2 * inset;
  const colour = rgb(mask.color, '#e4e7ec');
  const shade = mix(colour, [120, 126, 136], 0.35);
  const density = clamp01(mask.intensity);
  const thick = smooth(0.04, 0.6, q);
  const thin = smooth(0.6, 0.96, q);
  const random = stepRng(mask.seed, 0);
  for (let puff = 0; puff < 16 + Math.round(26 * density); puff++) {
    const x = random() * wide;
    const y = high * (0.15 + 0.95 * random());
    const radius = size * (0.16 + 0.22 * random());
    const late = 0.55 * random();
    const up = 0.25 + 0.35 * random();
    const sway = TAU * random();
    const light = random();
    const come = clamp01((thick - late) / 0.45);
    const alpha = come * (1 - thin) * (0.55 + 0.4 * density);
    if (alpha <= 0.003) continue;
    const left = inset + x + Math.sin(sway + 3 * q) * 0.06 * wide;
    const top = inset + y - up * rise * q;
    const tone = mix(shade, colour, light);
    fillSpot(g, left, top, radius * (0.55 + 0.5 * come + 0.6 * thin), [
      [0, rgba(tone, alpha)],
      [0.15 + 0.55 * (1 - clamp01(mask.softness)), rgba(tone, 0.85 * alpha)],
      [1, rgba(tone, 0)],
    ]);
  }
}

/** Smoke gathers over the picture, which is gone when it clears. */
export const smoke: Effect = (g, box, q, mask) => {
  const there = 1 - smooth(0.42, 0.7, q);
  if (there > 0) plain(g, box, there);
  const veil = 0.55 * smooth(0.04, 0.6, q) * (1 - smooth(0.6, 0.96, q));
  if (veil <= 0) return;
  softLight(g, { ...box, isFilled: true }, (layer) => {
    layer.fillStyle = rgba(rgb(mask.color, '#e4e7ec'), veil * (0.6 + 0.4 * clamp01(mask.intensity)));
    if (box.isFilled) fillAll(layer, box);
    drawPuffs(layer, box, q, mask);
  });
};
