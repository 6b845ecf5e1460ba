import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { alphaM, blurF, fill, grain, layer, r3, roughF, specks, turb, vignette } from '../kit.ts';
import { parchment, treasureMap } from './parchment.ts';

type Draw = (context: TextureContext, seed: number) => string;

const KINDS: Record<string, Draw> = {
  map: treasureMap,
  coffee(context, seed) {
    const { W, H, r } = context;
    const rings = times(4, () => {
      const place = `cx="${r1(r() * W)}" cy="${r1(r() * H)}" r="${r1(80 + r() * 70)}"`;
      return `<circle ${place} stroke-width="${r1(6 + r() * 8)}"/>`;
    });
    return [
      fill(context, '#fbf6ea'),
      roughF('r', 0.03, 18, seed, 1.5),
      `<g fill="none" stroke="#a9804f" stroke-opacity=".45" filter="url(#r)">${rings.join('')}</g>`,
      grain(context, 'gr', 0.4, 2),
    ].join('');
  },
  foxing(context) {
    const { W, H, r } = context;
    const spots = times(70, () => {
      const place = `cx="${r1(r() * W)}" cy="${r1(r() * H)}" r="${r1(2 + r() * r() * 22)}"`;
      return `<circle ${place} opacity="${r3(0.2 + r() * 0.5)}"/>`;
    });
    return [
      fill(context, '#f7efdc'),
      blurF('b', 2.5),
      `<g fill="#9b6b3c" filter="url(#b)">${spots.join('')}</g>`,
      vignette(context, 'v', '#8a6a40', 0.35),
    ].join('');
  },
  dust(context, seed) {
    const { W, H, r } = context;
    const off = (reach: number) => r1((r() - 0.5) * reach);
    const hairs = times(
      60,
      () => `<path d="M${r1(r() * W)} ${r1(r() * H)}q${off(40)} ${off(40)} ${off(120)} ${off(120)}"/>`,
    );
    return [
      fill(context, '#fff'),
      `<g fill="none" stroke="#333" stroke-width="1.4" opacity=".6">${hairs.join('')}</g>`,
      specks(context, 'd', '#222', 0.3, 2, seed, 12, -9.6),
    ].join('');
  },
  water: (context, seed) =>
    fill(context, '#f6efe0') +
    layer(
      context,
      'w',
      `${turb(0.004, 4, seed)}${alphaM('#9a7444', 1, 0)}<feComponentTransfer><feFuncA type="table" tableValues="0 0 0 0 0 0.04 0.55 0.22 0.16 0.13 0.1"/></feComponentTransfer>`,
    ) +
    grain(context, 'g', 0.3, seed + 1),
  film(context, seed) {
    const { W, H, r } = context;
    const scratches = times(14, () => {
      const x = r() * W;
      const to = x + (r() - 0.5) * 20;
      const look = `stroke-width="${r1(0.8 + r() * 2)}" opacity="${r3(0.3 + r() * 0.5)}"`;
      return `<path d="M${r1(x)} 0L${r1(to)} ${H}" ${look}/>`;
    });
    return [
      fill(context, '#f2ebdd'),
      `<g stroke="#2d2a26">${scratches.join('')}</g>`,
      specks(context, 'd', '#2d2a26', 0.2, 2, seed, 10, -7.6),
      vignette(context, 'v', '#3a3127', 0.5),
    ].join('');
  },
};

export const aged: TextureDefinition<{ k: string; s: number }> = {
  id: 'aged',
  name: 'Aged paper',
  tags: 'old vintage parchment coffee stain dust scratches film letter map',
  blend: 'multiply',
  v: [
    ['Parchment', { k: 'parchment', s: 4 }],
    ['Coffee rings', { k: 'coffee', s: 3 }],
    ['Old book', { k: 'foxing', s: 1 }],
    ['Dust and hairs', { k: 'dust', s: 8 }],
    ['Water stains', { k: 'water', s: 6 }],
    ['Old film', { k: 'film', s: 2 }],
    ['Treasure map', { k: 'map', s: 19 }],
    ['Left in the rain', { k: 'water', s: 31 }],
  ],
  make: ({ k, s }, context) => (KINDS[k] ?? parchment)(context, s),
};
