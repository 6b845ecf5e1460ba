import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { mix } from '../kit.ts';

interface Bands {
  /** Two or more. */
  n: number;
  /** Level, diagonal or upright. */
  dir: 'h' | 'd' | 'v';
  /** Two or three colours. */
  c: readonly [string, string, string?];
}

/** Of the 1000 units across. */
export const LAP = 15;

export const colourBands: TextureDefinition<Bands> = {
  id: 'bands',
  name: 'Colour bands',
  tags: 'stripes gradient steps retro color paint swatch',
  v: [
    ['Sunset steps', { n: 9, dir: 'h', c: ['#2d1b4e', '#e0455e', '#ffd27a'] }],
    ['Sea to sand', { n: 8, dir: 'h', c: ['#0d4f6c', '#7cc6c3', '#f5e3bf'] }],
    ['Seventies', { n: 6, dir: 'd', c: ['#7a3b1d', '#e08a2c', '#f5d68a'] }],
    ['Berry steps', { n: 7, dir: 'v', c: ['#4a1942', '#f7a1c4'] }],
    ['Green shades', { n: 10, dir: 'v', c: ['#123d2c', '#d4efb6'] }],
    ['Blue slant', { n: 12, dir: 'd', c: ['#112a52', '#9fd0ff'] }],
    ['Greys', { n: 8, dir: 'h', c: ['#2b2d31', '#f1f1f1'] }],
  ],
  make({ n, dir, c: [from, to, last] }, { W, H }) {
    const colour = (t: number): string => {
      if (!last) return mix(from, to, t);
      return t < 0.5 ? mix(from, to, 2 * t) : mix(to, last, 2 * t - 1);
    };
    // Each band lies under the next by more than a pixel of the smallest picture, so that no gap shows between them.
    const stripes = times(n, (index) => {
      const box =
        dir === 'h'
          ? `y="${r1((index * H) / n)}" width="${W}" height="${r1(H / n + LAP)}"`
          : `x="${r1((index * W) / n)}" width="${r1(W / n + LAP)}" height="${H}"`;
      return `<rect ${box} fill="${colour(index / (n - 1))}"/>`;
    }).join('');
    if (dir !== 'd') return stripes;
    const turned = `rotate(45 ${W / 2} ${H / 2}) translate(${-W / 2} ${-H / 2}) scale(2)`;
    return `<g transform="${turned}">${stripes}</g>`;
  },
};
