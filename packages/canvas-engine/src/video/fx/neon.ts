import { hash, mix, rgb, smooth, WHITE } from '@vantelle/design-format/video/index';
import type { Effect } from '../effect.ts';
import { glow } from '../kit/light.ts';
import { plain } from '../kit/place.ts';

/** How lit the sign is: steady at first, then flickering, weaker and weaker. It is never dark for two looks in a row. */
function litAt(q: number, seed: number): number {
  if (q < 0.15) return 1;
  if (q >= 0.95) return 0;
  const look = Math.floor((q - 0.15) / 0.05);
  const isOn = look % 2 === 0 || hash(seed, look) < 0.4;
  return isOn ? 1 - 0.6 * ((q - 0.15) / 0.8) : 0.1;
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
