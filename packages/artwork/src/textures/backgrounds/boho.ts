import { times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { blob, fill, grain, pick, r3 } from '../kit.ts';

export const boho: TextureDefinition<{ cols: readonly string[]; bg: string; arch: boolean }> = {
  id: 'boho',
  name: 'Boho shapes',
  tags: 'organic blobs arch neutral earthy abstract',
  v: [
    ['Terracotta arch', { cols: ['#c8714f', '#e8c4a0', '#a9b39a', '#f0dcc8'], bg: '#f8efe4', arch: true }],
    ['Sage', { cols: ['#a3b18a', '#dad7cd', '#588157', '#e9e5d8'], bg: '#f5f3ec', arch: false }],
    ['Blush', { cols: ['#e5a99a', '#f3d5cb', '#c98474', '#f7e8df'], bg: '#fdf6f2', arch: false }],
    ['Desert night', { cols: ['#d98c4a', '#7a3e48', '#45304f', '#b5655a'], bg: '#2a2138', arch: true }],
    ['Sea glass', { cols: ['#7fb7b0', '#cfe5df', '#4c8c8a', '#f0ead8'], bg: '#f3f8f5', arch: true }],
  ],
  make({ cols, bg, arch }, context) {
    const { W, H, r } = context;
    const blobs = times(6, () => {
      const outline = blob(context, r() * W, r() * H, 120 + r() * 200, 8, 0.4);
      return `<path d="${outline}" fill="${pick(context, cols)}" opacity="${r3(0.6 + r() * 0.4)}"/>`;
    });
    const left = 0.25 * W;
    const right = 0.75 * W;
    const top = 0.45 * H;
    const door = `<path d="M${left} ${H}V${top}A${left} ${left} 0 0 1 ${right} ${top}V${H}Z" fill="${cols[0]}"/>`;
    return fill(context, bg) + blobs.join('') + (arch ? door : '') + grain(context, 'g', 0.3, 5);
  },
};
