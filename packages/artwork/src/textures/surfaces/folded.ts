import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { full, lg, paper } from '../kit.ts';
import { crumpled } from './crumpled.ts';

interface Folds {
  k: string;
  s: number;
  cols?: number;
  rows?: number;
}

function grid(context: TextureContext, seed: number, cols: number, rows: number): string {
  const { W, H } = context;
  const width = W / cols;
  const height = H / rows;
  const shades = [
    lg(
      'h0',
      [
        ['#000', 0, 0.09],
        ['#000', 1, 0],
      ],
      0,
      0,
      1,
      0,
    ),
    lg(
      'h1',
      [
        ['#000', 0, 0],
        ['#000', 1, 0.07],
      ],
      0,
      0,
      1,
      0,
    ),
    lg('v0', [
      ['#fff', 0, 0.25],
      ['#fff', 1, 0],
    ]),
    lg('v1', [
      ['#000', 0, 0],
      ['#000', 1, 0.06],
    ]),
  ];
  const panels = [
    ...times(
      cols,
      (i) => `<rect x="${r1(i * width)}" width="${r1(width)}" height="${H}" fill="url(#h${i % 2})"/>`,
    ),
    ...times(
      rows,
      (j) => `<rect y="${r1(j * height)}" width="${W}" height="${r1(height)}" fill="url(#v${j % 2})"/>`,
    ),
  ];
  const folds = [
    ...times(cols - 1, (i) => `<path d="M${r1((i + 1) * width)} 0V${H}" stroke-opacity=".12"/>`),
    ...times(rows - 1, (j) => `<path d="M0 ${r1((j + 1) * height)}H${W}" stroke-opacity=".1"/>`),
  ];
  return [
    paper(context, 'l', '#fdfcf8', seed),
    ...shades,
    ...panels,
    `<g stroke="#000" stroke-width="2">${folds.join('')}</g>`,
  ].join('');
}

export const folded: TextureDefinition<Folds> = {
  id: 'folded',
  name: 'Folded paper',
  tags: 'creased crumpled wrinkled poster letter white sheet',
  blend: 'multiply',
  v: [
    ['Crumpled', { k: 'crumpled', s: 7 }],
    ['Folded in four', { k: 'grid', s: 3, cols: 2, rows: 2 }],
    ['Poster folds', { k: 'grid', s: 5, cols: 4, rows: 3 }],
    ['Letter folds', { k: 'grid', s: 9, cols: 1, rows: 3 }],
    ['One diagonal', { k: 'diagonal', s: 2 }],
    ['Badly crumpled', { k: 'crumpled', s: 40 }],
  ],
  make({ k, s, cols = 2, rows = 2 }, context) {
    if (k === 'crumpled') return crumpled(context, s, s > 20 ? 9 : 7);
    if (k !== 'diagonal') return grid(context, s, cols, rows);
    const fold = lg(
      'a',
      [
        ['#000', 0, 0.1],
        ['#000', 0.5, 0],
        ['#fff', 0.5, 0.2],
        ['#000', 1, 0.08],
      ],
      0,
      0,
      1,
      1,
    );
    return paper(context, 'l', '#fdfcf8', s) + fold + full(context, 'fill="url(#a)"');
  },
};
