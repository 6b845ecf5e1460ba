import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { alphaM, full, lg, mix, r3, rg, turb } from '../kit.ts';

/** The galaxy from corner to corner: a glow in clouds, dark dust before its middle, and stars that crowd towards it. */
function milkyWay({ W, H, r }: TextureContext, colours: readonly string[]): string {
  const length = 1.15 * Math.hypot(W, H);
  const breadth = 0.62 * Math.min(W, H);
  const band = (id: string, colour: string, share: number, strength: number, noise: string) => {
    const high = r1(share * breadth);
    const edges = times(11, (i) => {
      const glow = Math.exp(-(((i - 5) / 2) ** 2));
      return [colour, i / 10, i % 10 ? r3(strength * glow) : 0] as const;
    });
    const clouds = `<filter id="${id}f" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">${noise}<feComposite in="SourceGraphic" operator="arithmetic" k1="1"/></filter>`;
    const place = `x="${r1(-length / 2)}" y="${r1(-high / 2)}" width="${r1(length)}" height="${high}"`;
    return `${lg(id, edges)}${clouds}<rect ${place} fill="url(#${id})" filter="url(#${id}f)"/>`;
  };
  const stars = times(4, (size) => {
    const dots = times(420 - 110 * size, () => {
      const aside = (r() + r() + r() + r() - 2) * 0.5 * breadth;
      return `M${r1((r() - 0.5) * length)} ${r1(aside)}h.1`;
    });
    return `<path d="${dots.join('')}" stroke-width="${r1(0.9 + 0.6 * size)}" opacity="${r3(0.5 + 0.12 * size)}"/>`;
  });
  const cloudy = (seed: number, gain: number, offset: number) =>
    turb('0.004 0.007', 6, seed) + alphaM('#ffffff', gain, offset);
  return [
    `<g transform="translate(${W / 2} ${H / 2}) rotate(${r1((-Math.atan2(H, W) * 180) / Math.PI)})">`,
    band('mo', mix(colours.at(-1)!, '#a9b8ff', 0.6), 1.5, 0.75, cloudy(4, 2.2, -0.4)),
    band('mi', '#ffe3cf', 0.62, 0.8, cloudy(9, 2.6, -0.6)),
    band('md', colours[0]!, 0.5, 0.85, cloudy(14, 7, -3.3)),
    `<g stroke="#fff" stroke-linecap="round">${stars.join('')}</g></g>`,
  ].join('');
}

export const nightSky: TextureDefinition<{ c: readonly string[]; milky: boolean }> = {
  id: 'night-sky',
  name: 'Night sky',
  tags: 'stars space galaxy milky way universe dark',
  v: [
    ['Milky way', { c: ['#050816', '#131b3c', '#2a2f5e'], milky: true }],
    ['Clear night', { c: ['#0a1128', '#1c3a68'], milky: false }],
    ['Violet galaxy', { c: ['#12061f', '#3a1659', '#6b2a7a'], milky: true }],
    ['First star', { c: ['#152244', '#5a4a7c', '#e08a6d'], milky: false }],
    ['Deep space', { c: ['#020204', '#0b0d18'], milky: true }],
    ['Polar night', { c: ['#04202b', '#0c4a55'], milky: false }],
  ],
  make({ c, milky }, context) {
    const { W, H, r } = context;
    const stars = times(420, () => {
      const place = `cx="${r1(r() * W)}" cy="${r1(r() * H)}"`;
      return `<circle ${place} r="${r3(0.5 + r() * r() * 2.2)}" opacity="${r3(0.35 + r() * 0.65)}"/>`;
    });
    const bright = times(9, () => {
      const place = `cx="${r1(r() * W)}" cy="${r1(r() * H)}"`;
      return `<circle ${place} r="9" fill="url(#gl)"/><circle ${place} r="2.4" fill="#fff"/>`;
    });
    return [
      lg('l', c),
      full(context, 'fill="url(#l)"'),
      milky ? milkyWay(context, c) : '',
      `<g fill="#fff">${stars.join('')}</g>`,
      rg('gl', [
        ['#fff', 0, 0.9],
        ['#fff', 1, 0],
      ]),
      ...bright,
    ].join('');
  },
};
