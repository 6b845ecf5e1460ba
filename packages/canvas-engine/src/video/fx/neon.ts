import { hash, mix, rgb, smooth, WHITE } from '@vantelle/design-format/video/index';
import type { Effect } from '../effect.ts';
import { glow } from '../kit/light.ts';
import { plain } from '../kit/place.ts';

/** How lit the sign is: steady at first, then by turns on and nearly off, until it stays dark. */
function litAt(q: number, seed: number): number {
  if (q < 0.15) return 1;
  if (q >= 0.92) return 0;
  const look = Math.floor((q - 0.15) / 0.08);
  return hash(seed, look) < 1.1 * (1 - (q - 0.15) / 0.77) ? 1 : 0.1;
}

/** A neon sign that flickers and goes out. */
export const neon: Effect = (g, box, q, mask) => {
  const colour = rgb(mask.color, '#ff3df2');
  const lit = litAt(q, mask.seed);
  if (lit === 0) return;
  const halo = smooth(0, 0.15, q) * lit;
  plain(g, box, lit);
  glow(g, box, { blur: 0.01, alpha: 0.9 * halo, colour: mix(colour, WHITE, 0.35), isBehind: true });
  glow(g, box, { blur: 0.04, alpha: 0.95 * halo, colour, isBehind: true });
};
