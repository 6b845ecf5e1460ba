import { a, cut } from '../entries.ts';
import { circ, p, times } from '../drawing-kit/index.ts';
import { C, INK } from '../palette.ts';
import { dotGrid } from './drawing.ts';

/** Dots whose size follows their place. */
const sized = (count: number, size: (x: number, y: number) => number, fill: string): string => {
  const gap = 100 / count;
  const dots = times(count, (row) =>
    times(count, (column) => {
      const x = (column + 0.5) * gap;
      const y = (row + 0.5) * gap;
      const r = size(x, y) * gap * 0.5;
      return r > 0.4 ? circ(x, y, r) : '';
    }).join(''),
  );
  return p(dots.join(''), fill);
};

export const POLKA = [
  a('po-classic', 'Polka dots', 'polka dots classic black', dotGrid(6, 7, 15, 4.4, [INK], 9, 5, true)),
  a(
    'po-candy',
    'Candy dots',
    'polka dots colourful kids party',
    dotGrid(6, 6, 17, 6, [C.hot, C.yellow, C.sea, C.purple], 7.5, 7.5),
  ),
  a(
    'po-pastel',
    'Pastel dots',
    'polka dots pastel baby soft',
    dotGrid(5, 5, 21, 8, [C.pink, C.mint, C.lilac], 8, 8),
  ),
  a('po-tiny', 'Tiny dots', 'polka dots small fine gold', dotGrid(12, 13, 8, 1.5, [C.gold], 4, 2, true)),
  a(
    'po-fading',
    'Fading dots',
    'polka dots fade gradient corner',
    sized(10, (x, y) => Math.max(0, 0.95 - (x + y) / 190), C.teal),
  ),
  a(
    'po-disc',
    'Disc of dots',
    'polka dots circle round retro',
    sized(13, (x, y) => (Math.hypot(x - 50, y - 50) < 47 ? 0.72 : 0), C.deep),
  ),
  a(
    'po-wave',
    'Waving dots',
    'polka dots wave rhythm modern',
    sized(11, (x, y) => 0.5 + 0.36 * Math.sin(x / 13 + y / 22), C.purple),
  ),
  cut(
    a('po-on-pink', 'Dotted paper', 'polka dots background pink paper', [
      p('M0 0 H100 V100 H0 Z', C.pink),
      dotGrid(6, 6, 20, 4.4, [C.white], 0, 0, true),
    ]),
  ),
];
