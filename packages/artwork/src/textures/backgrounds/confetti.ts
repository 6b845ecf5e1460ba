import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { at, fill, pick, scatter } from '../kit.ts';

type Shape = (x: number, y: number, colour: string, degrees: number) => string;

const filled =
  (d: string, scale: number): Shape =>
  (x, y, colour, degrees) =>
    `<path d="${d}" fill="${colour}" ${at(x, y, scale, degrees)}/>`;

const drawn =
  (d: string, ends: string): Shape =>
  (x, y, colour, degrees) =>
    `<path d="${d}" fill="none" stroke="${colour}" stroke-width="5" ${ends}="round" ${at(x, y, 1.8, degrees)}/>`;

const DOTS = times(
  6,
  (index) => `<circle cx="${10 * (index % 3) - 10}" cy="${index < 3 ? -10 : 0}" r="3"/>`,
).join('');

const SHAPES: readonly Shape[] = [
  filled('M0 -18L16 12L-16 12Z', 1.9),
  (x, y, colour) =>
    `<circle cx="${r1(x)}" cy="${r1(y)}" r="22" fill="none" stroke="${colour}" stroke-width="8"/>`,
  drawn('M-30 0l10 -10l10 10l10 -10l10 10l10 -10l10 10', 'stroke-linejoin'),
  drawn('M-26 0Q-13 -16 0 0T26 0', 'stroke-linecap'),
  filled('M-10 -3H-3V-10H3V-3H10V3H3V10H-3V3H-10Z', 1.9),
  (x, y, colour, degrees) => `<g fill="${colour}" ${at(x, y, 1.8, degrees)}>${DOTS}</g>`,
];

export const confetti: TextureDefinition<{ cols: readonly string[]; bg: string }> = {
  id: 'confetti',
  name: 'Confetti',
  tags: 'party birthday memphis shapes eighties fun kids',
  v: [
    ['Party', { cols: ['#ff5d73', '#ffb627', '#2ec4b6', '#5a4fcf'], bg: '#fffaf0' }],
    ['Eighties', { cols: ['#00e0d3', '#ff3ea5', '#ffe600'], bg: '#2a1a5e' }],
    ['Baby pastel', { cols: ['#f7b2c4', '#a8d8ea', '#f9e6a0', '#b8e0c2'], bg: '#fffdf9' }],
    ['Black and gold', { cols: ['#d4af37', '#f3dc8c', '#8f7326'], bg: '#141414' }],
    ['School', { cols: ['#ffffff', '#ffd23f', '#9bd1ff'], bg: '#2f6fb5' }],
    ['Terracotta', { cols: ['#b5523b', '#e2a36f', '#7c8c5a'], bg: '#fbeedd' }],
  ],
  make({ cols, bg }, context) {
    const { r } = context;
    const shapes = scatter(context, 150, (x, y) => {
      const colour = pick(context, cols);
      const kind = Math.floor(r() * 6);
      return SHAPES[kind]!(x, y, colour, r() * 360);
    });
    return `${fill(context, bg)}<g>${shapes}</g>`;
  },
};
