import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { at, blob, fill, grain, lg, pick, r3, roughF } from '../kit.ts';

interface Modern {
  k: string;
  bg: string;
  cols: readonly string[];
}

const KINDS: Record<string, (context: TextureContext, cols: readonly string[]) => string> = {
  terrazzo(context, cols) {
    const { W, H, r } = context;
    const chips = times(160, () => {
      const outline = blob(context, r() * W, r() * H, 6 + r() * r() * 28, 5, 0.8);
      return `<path d="${outline}" fill="${pick(context, cols)}"/>`;
    });
    return chips.join('') + grain(context, 'g', 0.3, 3);
  },
  lines({ W, H, r }, cols) {
    const curves = times(40, () => {
      const y = r() * H;
      const near = (reach: number) => r1(y + (r() - 0.5) * reach);
      return `<path d="M-50 ${r1(y)}C${r1(0.3 * W)} ${near(300)} ${r1(0.7 * W)} ${near(300)} ${W + 50} ${near(100)}"/>`;
    });
    return `<g fill="none" stroke="${cols[0]}" stroke-width="2">${curves.join('')}</g>`;
  },
  shapes(context, cols) {
    const { W, H, r } = context;
    return times(40, () => {
      const x = r() * W;
      const y = r() * H;
      const size = 20 + r() * 60;
      const colour = pick(context, cols);
      const half = r1(size / 2);
      return r() < 0.5
        ? `<circle cx="${r1(x)}" cy="${r1(y)}" r="${half}" fill="${colour}"/>`
        : `<path d="M0 ${-half}L${half} ${half}L${-half} ${half}Z" ${at(x, y, 1, r() * 360)} fill="${colour}"/>`;
    }).join('');
  },
  liquid: ({ W, H }, cols) =>
    `${lg('l', cols, 0, 0, 1, 1)}${roughF('r', 0.004, 400, 5)}<rect x="${r1(-0.1 * W)}" y="${r1(-0.1 * H)}" width="${r1(1.2 * W)}" height="${r1(1.2 * H)}" fill="url(#l)" filter="url(#r)"/>`,
  strokes(context, cols) {
    const { W, H, r } = context;
    const off = (reach: number) => r1((r() - 0.5) * reach);
    const strokes = times(18, () => {
      const d = `M${r1(r() * W)} ${r1(r() * H)}q${off(300)} ${off(300)} ${off(500)} ${off(300)}`;
      return `<path d="${d}" stroke="${pick(context, cols)}"/>`;
    });
    return `${roughF('r', 0.04, 20, 3)}<g fill="none" stroke-width="34" stroke-linecap="round" filter="url(#r)" opacity=".8">${strokes.join('')}</g>`;
  },
};

const blobs = (context: TextureContext, cols: readonly string[]): string => {
  const { W, H, r } = context;
  return times(9, () => {
    const outline = blob(context, r() * W, r() * H, r3(80 + r() * 160));
    return `<path d="${outline}" fill="${pick(context, cols)}" opacity=".7"/>`;
  }).join('');
};

export const modern: TextureDefinition<Modern> = {
  id: 'modern',
  name: 'Modern',
  tags: 'terrazzo lines shapes liquid strokes memphis abstract marble',
  v: [
    ['Terrazzo', { k: 'terrazzo', bg: '#f6f1ea', cols: ['#d98b6a', '#3e5c5a', '#e7c08a', '#8d9aa6'] }],
    ['Contour lines', { k: 'lines', bg: '#f3f0ea', cols: ['#9d8e7a'] }],
    ['Playground', { k: 'shapes', bg: '#fff7ea', cols: ['#f25f4c', '#f9c22e', '#3da5d9', '#2f4858'] }],
    ['Liquid', { k: 'liquid', bg: '#fff', cols: ['#ff7eb3', '#ffb86c', '#7afcff', '#8e7dff'] }],
    ['Brush marks', { k: 'strokes', bg: '#fbf7f0', cols: ['#e0785f', '#5b8e7d', '#f4b860', '#264653'] }],
    ['Soft blobs', { k: 'blobs', bg: '#fdf3ec', cols: ['#f6bd9c', '#c9ded0', '#f3dba7'] }],
    ['Dark terrazzo', { k: 'terrazzo', bg: '#23262d', cols: ['#f1e4cf', '#c9745a', '#6f8c87', '#555b66'] }],
    ['Night lines', { k: 'lines', bg: '#15213a', cols: ['#6fa3d8'] }],
    ['Ocean liquid', { k: 'liquid', bg: '#fff', cols: ['#0b486b', '#3b8686', '#79bd9a', '#cff09e'] }],
  ],
  make({ k, bg, cols }, context) {
    const drawn = (KINDS[k] ?? blobs)(context, cols);
    return k === 'liquid' ? drawn : fill(context, bg) + drawn;
  },
};
