import { r1, TAU, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { alphaM, bands, fill, grayM, layer, levels, ramp, scatter, tiled, turb } from '../kit.ts';

interface Print {
  k: string;
  s: number;
  a?: string;
  b?: string;
  /** Of the spots' middles and edges. */
  mid?: string;
  ink?: string;
}

const striped = (context: TextureContext, frequency: string, seed: number, duty: number, colours: string[]) =>
  layer(
    context,
    'z',
    turb(frequency, 2, seed) + grayM(1.8, -0.4) + bands(4, 'g', 'b', 'discrete', duty) + ramp(colours, 'b'),
  );

const SCALE = 46;

const KINDS: Record<string, (context: TextureContext, print: Required<Print>) => string> = {
  zebra: (context, { s, a, b }) => striped(context, '0.006 0.0011', s, 1, [a, b]),
  tiger: (context, { s, b }) => striped(context, '0.0012 0.009', s, 3, ['#141210', b]),
  cow: (context, { s }) =>
    fill(context, '#fbfaf7') + layer(context, 'c', turb(0.005, 3, s) + alphaM('#151515', 22, -12.6)),
  giraffe: (context, { s }) =>
    layer(
      context,
      'g',
      turb(0.008, 1, s, 'turbulence') +
        grayM(2.2, 0) +
        levels('0 1 1 1 1 1', 'g', 'b', 'discrete') +
        ramp(['#f4e6c8', '#a0602a'], 'b'),
    ),
  snake(context, { s, a, b }) {
    const half = SCALE / 2;
    const tall = 0.6 * SCALE;
    const scales = [
      `M0 ${tall}Q${half} 0 ${SCALE} ${tall}`,
      `M${-half} ${tall / 2}Q0 ${-tall / 2} ${half} ${tall / 2}`,
      `M${half} ${tall / 2}Q${SCALE} ${-tall / 2} ${1.5 * SCALE} ${tall / 2}`,
    ].join('');
    return [
      fill(context, a),
      tiled(context, [SCALE, tall], `<path d="${scales}" fill="none" stroke="${b}" stroke-width="3"/>`),
      layer(context, 'sh', turb(0.004, 3, s) + alphaM(b, 3, -1.4), 'opacity=".6"'),
    ].join('');
  },
};

function spotted(context: TextureContext, { a, mid, ink }: Required<Print>): string {
  const { r } = context;
  const rosettes = scatter(context, 120, (x, y) => {
    const count = 4 + Math.floor(r() * 3);
    const radius = 22 + r() * 12;
    const spots = times(count, (index) => {
      const angle = (index / count) * TAU + r();
      const cx = r1(x + Math.cos(angle) * radius);
      const cy = r1(y + Math.sin(angle) * radius);
      const size = `rx="${r1(8 + r() * 6)}" ry="${r1(11 + r() * 8)}"`;
      return `<ellipse cx="${cx}" cy="${cy}" ${size} transform="rotate(${Math.round(angle * 57.3)} ${cx} ${cy})"/>`;
    });
    return `<circle cx="${r1(x)}" cy="${r1(y)}" r="${r1(0.8 * radius)}" fill="${mid}"/><g fill="${ink}">${spots.join('')}</g>`;
  });
  return fill(context, a) + rosettes;
}

export const animalPrints: TextureDefinition<Print> = {
  id: 'animal-prints',
  name: 'Animal prints',
  tags: 'leopard zebra tiger cow giraffe snake fur skin wild safari',
  v: [
    ['Leopard', { k: 'leopard', s: 1, a: '#e9c48a', mid: '#c08a45', ink: '#3a2413' }],
    ['Zebra', { k: 'zebra', s: 4, a: '#15130f', b: '#faf8f2' }],
    ['Tiger', { k: 'tiger', s: 7, b: '#ef9136' }],
    ['Cow', { k: 'cow', s: 3 }],
    ['Giraffe', { k: 'giraffe', s: 5 }],
    ['Snake', { k: 'snake', s: 2, a: '#a9b27c', b: '#47512c' }],
    ['Snow leopard', { k: 'leopard', s: 2, a: '#eceae6', mid: '#c9c6c1', ink: '#4a4a4d' }],
    ['Pink leopard', { k: 'leopard', s: 3, a: '#ffd0dd', mid: '#f58aac', ink: '#46202e' }],
    ['Blue zebra', { k: 'zebra', s: 9, a: '#1d3f73', b: '#e6f0fb' }],
  ],
  make(print, context) {
    const colours = { a: '#ffffff', b: '#ffffff', mid: '#cccccc', ink: '#222222', ...print };
    return (KINDS[print.k] ?? spotted)(context, colours);
  },
};
