import { r1 } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { fill } from '../kit.ts';

/** How dark each kind is, at shares of the width and height. */
const TONES: Record<string, (u: number, v: number) => number> = {
  left: (u) => 1 - u,
  radial: (u, v) => 1 - 1.7 * Math.hypot(u - 0.5, v - 0.5),
  corner: (u, v) => 1 - Math.hypot(u, v) / 1.2,
  wave: (u, v) => 0.5 + 0.45 * Math.sin(9 * u + 4 * v),
  ring: (u, v) => 0.5 + 0.5 * Math.cos(22 * Math.hypot(u - 0.5, v - 0.5)),
  top: (_, v) => 1 - v,
};

/** Smaller dots can't be seen. */
const SMALLEST = 0.6;

export const halftone: TextureDefinition<{ k: string; step: number; ink?: string }> = {
  id: 'halftone',
  name: 'Halftone',
  tags: 'dots comic pop art print raster newspaper',
  blend: 'multiply',
  v: [
    ['From the left', { k: 'left', step: 26 }],
    ['Spot', { k: 'radial', step: 22, ink: '#e6375a' }],
    ['Corner', { k: 'corner', step: 30, ink: '#1f5fd0' }],
    ['Waves', { k: 'wave', step: 24 }],
    ['Rings', { k: 'ring', step: 20, ink: '#d9480f' }],
    ['From the top', { k: 'top', step: 34, ink: '#7b3fc4' }],
    ['Fine print', { k: 'top', step: 16 }],
    ['Sunny comic', { k: 'corner', step: 38, ink: '#f5b400' }],
  ],
  make({ k, step, ink = '#1a1a1a' }, context) {
    const { W, H } = context;
    const tone = TONES[k] ?? TONES['top']!;
    let dots = '';
    for (let y = step / 2, row = 0; y < H + step; y += step * 0.866, row += 1)
      for (let x = row % 2 ? step / 2 : 0; x < W + step; x += step) {
        const radius = (step / 2) * Math.sqrt(Math.max(0, tone(x / W, y / H))) * 1.1;
        if (radius <= SMALLEST) continue;
        const arc = `a${r1(radius)} ${r1(radius)} 0 1 0`;
        const across = r1(2 * radius);
        dots += `M${r1(x - radius)} ${r1(y)}${arc} ${across} 0${arc} ${-across} 0`;
      }
    return `${fill(context, '#fff')}<path d="${dots}" fill="${ink}"/>`;
  },
};
