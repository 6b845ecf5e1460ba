import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { blurF, fill, full, lg } from '../kit.ts';
import { LAP } from './colour-bands.ts';

const COLOURS = ['#ffadad', '#ffd6a5', '#fdffb6', '#caffbf', '#9bf6ff', '#a0c4ff', '#bdb2ff', '#ffc6ff'];
const CREAM = '#fffaf3';
const BAND = 60;

const KINDS: Record<string, (context: TextureContext) => string> = {
  arcs(context) {
    const { W, H } = context;
    const arc = (radius: number, colour: string) =>
      `<circle cx="${W / 2}" cy="${H}" r="${r1(radius)}" fill="${colour}"/>`;
    const arcs = [...COLOURS.slice(0, 7), CREAM].map((colour, index) => arc(0.75 * W - BAND * index, colour));
    return fill(context, CREAM) + arcs.join('');
  },
  stripes: ({ W, H }) =>
    COLOURS.map(
      (colour, index) =>
        `<rect y="${r1((index * H) / 8)}" width="${W}" height="${r1(H / 8 + LAP)}" fill="${colour}"/>`,
    ).join(''),
  blobs(context) {
    const { W, H, r } = context;
    const discs = times(
      8,
      (index) =>
        `<circle cx="${r1(r() * W)}" cy="${r1(r() * H)}" r="${r1(150 + r() * 150)}" fill="${COLOURS[index]}"/>`,
    );
    return `${fill(context, '#fff6fb')}${blurF('b', 70)}<g filter="url(#b)">${discs.join('')}</g>`;
  },
};

export const rainbow: TextureDefinition<{ k: string; x?: number; y?: number }> = {
  id: 'rainbow',
  name: 'Pastel rainbow',
  tags: 'kids unicorn baby pride colourful colorful soft',
  v: [
    ['Rainbow', { k: 'arcs' }],
    ['Pastel fade', { k: 'gradient' }],
    ['Pastel stripes', { k: 'stripes' }],
    ['Cotton candy', { k: 'blobs' }],
    ['Pastel, left to right', { k: 'gradient', y: 0 }],
  ],
  make: ({ k, x = 1, y = 1 }, context) =>
    KINDS[k]?.(context) ?? lg('l', COLOURS, 0, 0, x, y) + full(context, 'fill="url(#l)"'),
};
