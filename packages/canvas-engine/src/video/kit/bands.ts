import { clamp01, stepRng } from '@vantelle/design-format/video/index';
import type { EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { apart, inBox, inPixels } from './place.ts';

interface Bands {
  seed: number;
  step: number;
  count: number;
  /** How far they lie aside at most. */
  shift: number;
}

/** The picture torn into bands that lie askew. */
export function bands(g: Context2D, { src, W, H, s }: EffectBox, { seed, step, count, shift }: Bands): void {
  const random = stepRng(seed, step);
  const cuts = Array.from({ length: count - 1 }, random).sort((one, other) => one - other);
  apart(g, () => {
    inPixels(g);
    for (const [index, from] of [0, ...cuts].entries()) {
      const top = Math.round(from * H);
      const bottom = Math.round((cuts[index] ?? 1) * H);
      if (bottom <= top) continue;
      const aside = random() < 0.55 ? Math.round((random() * 2 - 1) * shift * s) : 0;
      g.drawImage(src, 0, top, W, bottom - top, aside, top, W, bottom - top);
    }
  });
}

interface Lines {
  /** From one line to the next, as a share of the height. */
  gap: number;
  alpha: number;
  /** Whether they darken the picture or cut it away. */
  how: 'dark' | 'clear';
  /** How many gaps they have moved down. */
  offset?: number;
}

/** Lines across what is drawn so far, as a screen has them. */
export function scanlines(g: Context2D, box: EffectBox, { gap, alpha, how, offset = 0 }: Lines): void {
  const { w, h, pad, px } = box;
  if (alpha <= 0) return;
  const pitch = Math.max(2 * px, gap * h);
  apart(g, () => {
    inBox(g, box);
    g.globalCompositeOperation = how === 'clear' ? 'destination-out' : 'source-atop';
    g.fillStyle = `rgba(0, 0, 0, ${clamp01(alpha)})`;
    const first = -pad - pitch + (offset - Math.floor(offset)) * pitch;
    for (let top = first; top < h + pad; top += pitch) g.fillRect(-pad, top, w + 2 * pad, 0.45 * pitch);
  });
}
