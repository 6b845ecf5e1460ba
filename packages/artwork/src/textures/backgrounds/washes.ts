import { times } from '../../drawing-kit/index.ts';
import { type Palette, PALETTES, type TextureContext, type TextureDefinition } from '../definition.ts';
import { blob, mix, paper, pick, r3, rg, scatter, specks, turb } from '../kit.ts';

/** Lets all colour run into the paper by so much: one noise for the whole sheet, since noise is what takes time. */
const running = ({ W, H }: TextureContext, id: string, seed: number, run: number): string =>
  [
    `<filter id="${id}" filterUnits="userSpaceOnUse" x="-50" y="-50" width="${W + 100}" height="${H + 100}" color-interpolation-filters="sRGB">`,
    turb(0.007, 3, seed),
    `<feDisplacementMap in="SourceGraphic" scale="${run}" xChannelSelector="R" yChannelSelector="G"/></filter>`,
  ].join('');

/** Colour that is still wet fades towards its rim; colour that has dried is darkest there. */
const pigments = (colours: readonly string[]): string =>
  colours
    .map(
      (colour, index) =>
        rg(`wet${index}`, [
          [colour, 0, 1],
          [colour, 0.3, 0.86],
          [colour, 0.55, 0.52],
          [colour, 0.8, 0.14],
          [colour, 1, 0],
        ]) +
        rg(
          `dry${index}`,
          [
            [colour, 0, 0.25],
            [colour, 0.7, 0.38],
            [colour, 1, 0.7],
          ],
          0.5,
          0.5,
          0.56,
        ),
    )
    .join('');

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
    const colours = PALETTES[pal];
    const spread = Math.max(1, H / W);
    const any = times(colours.length, (index) => index);
    const wet = scatter(context, Math.round(11 * spread), (x, y) => {
      const size = `rx="${Math.round(270 + 190 * r())}" ry="${Math.round(250 + 170 * r())}"`;
      return `<ellipse cx="${Math.round(x)}" cy="${Math.round(y)}" ${size} fill="url(#wet${pick(context, any)})"/>`;
    });
    const dry = scatter(context, Math.round(6 * spread), (x, y) => {
      const index = pick(context, any);
      const outline = blob(context, x, y, 90 + 150 * r(), 9, 0.6);
      const rim = `stroke="${mix(colours[index]!, '#000000', 0.12)}" stroke-opacity=".35" stroke-width="2.5"`;
      return `<path d="${outline}" fill="url(#dry${index})" ${rim} opacity="${r3(0.35 + 0.4 * r())}"/>`;
    });
    return [
      paper(context, 'l', '#fffefa', s),
      pigments(colours),
      running(context, 'w', s, 230),
      `<g filter="url(#w)" style="mix-blend-mode:multiply">${wet}<g style="mix-blend-mode:multiply">${dry}</g></g>`,
      // Where water stood, less colour is left.
      specks(context, 'b', '#fffefa', 0.006, 3, s + 20, 2, -0.86),
    ].join('');
  },
};
