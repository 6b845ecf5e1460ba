import { type Palette, PALETTES, type TextureContext, type TextureDefinition } from '../definition.ts';
import { alphaM, blob, paper, pick, r3, scatter, turb } from '../kit.ts';

/** Lets colour run into wet paper: soft by so much, ragged by so much, and darker where it dries at its edge. */
const wet = ({ W, H }: TextureContext, id: string, seed: number, softness: number, run: number): string =>
  [
    `<filter id="${id}" filterUnits="userSpaceOnUse" x="-60" y="-60" width="${W + 120}" height="${H + 120}" color-interpolation-filters="sRGB">`,
    `<feGaussianBlur in="SourceGraphic" stdDeviation="${softness}" result="soft"/>${turb(0.007, 4, seed)}<feOffset result="noise"/>`,
    `<feDisplacementMap in="soft" in2="noise" scale="${run}" xChannelSelector="R" yChannelSelector="G" result="run"/>`,
    '<feGaussianBlur stdDeviation="9"/><feComposite in="run" operator="arithmetic" k2="-0.5" k3="1.25" result="dry"/>',
    `<feOffset in="noise"/>${alphaM('#ffffff', 1.3, 0.25)}<feComposite in="dry" operator="arithmetic" k1="1.15"/></filter>`,
  ].join('');

export const washes: TextureDefinition<{ pal: Palette; s: number }> = {
  id: 'washes',
  name: 'Watercolour',
  tags: 'watercolor wash paint soft art aquarelle',
  v: [
    ['Sunset wash', { pal: 'sunset', s: 3 }],
    ['Ocean wash', { pal: 'ocean', s: 5 }],
    ['Forest wash', { pal: 'forest', s: 8 }],
    ['Lavender wash', { pal: 'lavender', s: 2 }],
    ['Candy wash', { pal: 'candy', s: 12 }],
    ['Citrus wash', { pal: 'citrus', s: 7 }],
    ['Earth wash', { pal: 'earth', s: 4 }],
  ],
  make({ pal, s }, context) {
    const { W, H, r } = context;
    const drops = (count: number, least: number, most: number, opacity: number) =>
      scatter(context, count, (x, y) => {
        const outline = blob(context, x, y, least + r() * (most - least), 9, 0.6);
        return `<path d="${outline}" fill="${pick(context, PALETTES[pal])}" opacity="${r3(opacity * (0.7 + 0.3 * r()))}"/>`;
      });
    const spread = Math.max(1, H / W);
    return [
      paper(context, 'l', '#fffefa', s),
      wet(context, 'w', s, 45, 190),
      wet(context, 'e', s + 20, 1.2, 150),
      `<g filter="url(#w)">${drops(Math.round(9 * spread), 190, 330, 0.95)}</g>`,
      `<g filter="url(#e)" opacity=".6" style="mix-blend-mode:multiply">${drops(Math.round(5 * spread), 90, 230, 0.8)}</g>`,
    ].join('');
  },
};
