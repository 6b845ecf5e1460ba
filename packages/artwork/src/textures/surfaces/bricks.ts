import { r1 } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { fill, mix, specks } from '../kit.ts';

interface Bricks {
  a: string;
  b: string;
  mortar: string;
  s: number;
  /** How much soot lies on it, 0 to 1. */
  soot?: number;
}

const LENGTH = 124;
const HEIGHT = 42;
const GAP = 8;

export const bricks: TextureDefinition<Bricks> = {
  id: 'bricks',
  name: 'Brick wall',
  tags: 'bricks stone wall loft street masonry',
  v: [
    ['Red bricks', { a: '#a8482f', b: '#7f2f20', mortar: '#cdbfae', s: 3 }],
    ['White wall', { a: '#f7f5f1', b: '#e6e2da', mortar: '#d3cec4', s: 5, soot: 0.3 }],
    ['Loft grey', { a: '#8a8d91', b: '#64686e', mortar: '#4c5056', s: 8 }],
    ['Sandstone', { a: '#e0bd8a', b: '#c79a63', mortar: '#f0dfc0', s: 2, soot: 0.4 }],
    ['Night alley', { a: '#3a3138', b: '#241f26', mortar: '#17141a', s: 12 }],
    ['Painted blue', { a: '#7fa9c4', b: '#6390ae', mortar: '#55809c', s: 9, soot: 0.6 }],
  ],
  make({ a, b, mortar, s, soot = 1 }, context) {
    const { W, H, r } = context;
    let wall = '';
    for (let y = 0, row = 0; y < H; y += HEIGHT + GAP, row += 1)
      for (let x = row % 2 ? -LENGTH / 2 : 0; x < W; x += LENGTH + GAP)
        wall += `<rect x="${r1(x)}" y="${y}" width="${LENGTH}" height="${HEIGHT}" fill="${mix(a, b, r())}"/>`;
    return [
      fill(context, mortar),
      wall,
      specks(context, 'n', '#000', 0.06, 4, s, 1.3, -0.56, 'fractalNoise', `opacity="${soot}"`),
      specks(context, 'l', '#fff', 0.2, 2, s + 2, 2.4, -1.75),
    ].join('');
  },
};
