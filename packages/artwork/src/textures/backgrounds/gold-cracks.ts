import { taper, times, type Point } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { alphaM, blurF, fill, layer, lg, mix, turb } from '../kit.ts';

const GOLD = ['#8a6418', '#f7dd8b', '#b8892b', '#fff1b8', '#9c7422'];

/** A vein through the stone that swells and thins as it wanders, with finer ones that leave it. */
function vein(context: TextureContext, from: Point, heading: number, width: number, length: number): string {
  const { W, H, r } = context;
  const line: Point[] = [from];
  const swell: number[] = [0.5];
  let [[x, y], way, finer] = [from, heading, ''];
  for (let gone = 0; gone < length && x < W + 60 && y < H + 60;) {
    const step = 14 + 26 * r();
    way += (heading - way) * 0.3 + (r() - 0.5) * 1.1;
    [x, y, gone] = [x + Math.cos(way) * step, y + Math.sin(way) * step, gone + step];
    line.push([x, y]);
    swell.push(0.2 + 0.8 * r() ** 2.5);
    if (width > 2 && r() < 0.09)
      finer += vein(context, [x, y], way + (r() < 0.5 ? -0.7 : 0.7), 0.4 * width, 120 + 300 * r());
  }
  const last = line.length - 1;
  if (last === 0) return '';
  return taper(line, width, (t) => swell[Math.round(t * last)]! * Math.min(1, 6 * (1 - t))) + finer;
}

export const goldCracks: TextureDefinition<{ base: string; glow: string; w: number; s: number }> = {
  id: 'gold-cracks',
  name: 'Gold veins',
  tags: 'marble kintsugi cracks luxury elegant stone',
  v: [
    ['White marble', { base: '#f4f2ee', glow: '#d9b45c', w: 3, s: 4 }],
    ['Black marble', { base: '#1b1c20', glow: '#e0b54a', w: 3, s: 7 }],
    ['Emerald', { base: '#0f4a3c', glow: '#e8c76a', w: 3.5, s: 2 }],
    ['Navy', { base: '#15264a', glow: '#e6c067', w: 3, s: 9 }],
    ['Rose stone', { base: '#eccbc6', glow: '#c9943e', w: 3, s: 5 }],
    ['Plum', { base: '#3d1c3f', glow: '#eac36a', w: 4, s: 11 }],
  ],
  make({ base, glow, w, s }, context) {
    const { W, H, r } = context;
    const count = Math.max(3, Math.round((3.4 * (W + H)) / 2000));
    const veins = times(count, (i) => {
      const along = ((i + 0.2 + 0.6 * r()) / count) * (W + 0.6 * H) - 0.6 * H;
      return vein(context, [along, -30], 0.95 + 0.2 * r(), 2.6 * w, 2 * H);
    });
    const light = mix(base, '#ffffff', 0.28);
    const dark = mix(base, '#000000', 0.3);
    const clouds = (id: string, colour: string, frequency: string, seed: number) =>
      layer(context, id, turb(frequency, 6, seed) + alphaM(colour, 3.2, -1.45), 'opacity=".5"');
    return [
      fill(context, base),
      clouds('c', light, '0.002 0.004', s),
      clouds('d', dark, '0.004 0.002', s + 3),
      lg('gd', GOLD, 0, 0, 1, 1),
      blurF('b', 14),
      `<path d="${veins.join('')}" fill="${dark}" stroke="${dark}" stroke-width="16" opacity=".3" filter="url(#b)"/>`,
      `<path d="${veins.join('')}" fill="url(#gd)" stroke="${glow}" stroke-width="1.2"/>`,
    ].join('');
  },
};
