import { times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { at, fill, pick, scatter } from '../kit.ts';

interface Flowers {
  cols: readonly string[];
  centre: string;
  leaf: string;
  bg: string;
}

export const flowerField: TextureDefinition<Flowers> = {
  id: 'flower-field',
  name: 'Flowers',
  tags: 'floral meadow spring garden blossom daisies',
  v: [
    [
      'Summer meadow',
      { cols: ['#ffffff', '#ffd6e0', '#ffe08a'], centre: '#f2a33c', leaf: '#5f9a5a', bg: '#cfe8b8' },
    ],
    ['Daisies', { cols: ['#ffffff', '#f7f7f2'], centre: '#f5b52e', leaf: '#2f6f57', bg: '#3f8a6c' }],
    [
      'Midnight garden',
      { cols: ['#f08aa5', '#f5c26b', '#e9e3d5'], centre: '#3a2434', leaf: '#3f6b5c', bg: '#16242e' },
    ],
    [
      'Blue blossoms',
      { cols: ['#4f7fcf', '#8fb3ee', '#ffffff'], centre: '#f7d774', leaf: '#9ec7a2', bg: '#eef5ff' },
    ],
    [
      'Retro blooms',
      { cols: ['#e8673c', '#f0b429', '#fff3dc'], centre: '#6b3318', leaf: '#8a9a3c', bg: '#f7dcb0' },
    ],
    [
      'Rose garden',
      { cols: ['#d9466f', '#f39ab3', '#fbd3de'], centre: '#fff1c2', leaf: '#7fae8d', bg: '#fdeff2' },
    ],
  ],
  make({ cols, centre, leaf, bg }, context) {
    const { r } = context;
    const petals = times(5, (index) => `<use href="#pe" transform="rotate(${72 * index})"/>`).join('');
    const leaves = scatter(
      context,
      120,
      (x, y) =>
        `<path d="M0 0C10 -14 30 -14 40 0C30 14 10 14 0 0Z" fill="${leaf}" ${at(x, y, 0.8 + r(), r() * 360)}/>`,
    );
    const flowers = scatter(context, 130, (x, y) => {
      const colour = pick(context, cols);
      const scale = 0.8 + r() * 1.4;
      return `<g fill="${colour}" ${at(x, y, scale, r() * 72)}>${petals}<circle r="7" fill="${centre}"/></g>`;
    });
    const petal = '<defs><ellipse id="pe" cy="-16" rx="9" ry="16"/></defs>';
    return fill(context, bg) + petal + leaves + flowers;
  },
};
