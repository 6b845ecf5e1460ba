import { r1, times, type Point } from '../../drawing-kit/index.ts';
import { type Palette, PALETTES, type TextureContext, type TextureDefinition } from '../definition.ts';
import { fill, mix, pick, roughF } from '../kit.ts';

const HAIRS = 26;

/** One pull of a flat brush: each hair has its own shade, and runs dry at its own place. */
function stroke({ r }: TextureContext, [x, y]: Point, length: number, width: number, colour: string): string {
  const rise = (r() - 0.7) * 0.3 * length;
  const bow = (r() - 0.5) * 120;
  const body = `<path d="M${r1(x + 30)} ${r1(y)}q${r1(0.35 * length)} ${r1(0.7 * (bow + rise / 2))} ${r1(0.7 * length)} ${r1(0.7 * rise)}" stroke="${colour}" stroke-width="${r1(0.94 * width)}" stroke-linecap="butt"/>`;
  const hairs = times(HAIRS, (hair) => {
    const aside = (hair / (HAIRS - 1) - 0.5) * width;
    const from = x + r() * 26;
    const dry = length * (1 - 0.3 * r() ** 2.5);
    const shade = mix(colour, r() < 0.5 ? '#ffffff' : '#000000', 0.16 * r() ** 2);
    const d = `M${r1(from)} ${r1(y + aside)}q${r1(dry / 2)} ${r1(bow + rise / 2)} ${r1(dry)} ${r1(rise * (dry / length))}`;
    return `<path d="${d}" stroke="${shade}" stroke-width="${r1((width / HAIRS) * (0.8 + 0.9 * r()))}"/>`;
  });
  return body + hairs.join('');
}

export const brushStrokes: TextureDefinition<{ pal: Palette; bg: string; s: number }> = {
  id: 'strokes',
  name: 'Brush strokes',
  tags: 'paint acrylic art abstract bold',
  v: [
    ['Sunset paint', { pal: 'sunset', bg: '#fff3ea', s: 3 }],
    ['Ocean paint', { pal: 'ocean', bg: '#eaf8ff', s: 6 }],
    ['Earth paint', { pal: 'earth', bg: '#fbf3e7', s: 9 }],
    ['Berry paint', { pal: 'berry', bg: '#2a1233', s: 4 }],
    ['Forest paint', { pal: 'forest', bg: '#f4f8ee', s: 2 }],
    ['Ink', { pal: 'mono', bg: '#f7f7f5', s: 8 }],
  ],
  make({ pal, bg, s }, context) {
    const { W, H, r } = context;
    const rows = Math.ceil(H / 92) + 2;
    const strokes = times(rows, (row) => {
      const length = W * (0.55 + 0.5 * r());
      const width = 110 + 70 * r();
      const x = (W - length) * r() + (r() - 0.5) * 160;
      return stroke(context, [x, (row - 0.5) * 92], length, width, pick(context, PALETTES[pal]));
    });
    return `${fill(context, bg)}${roughF('r', 0.05, 7, s)}<g fill="none" stroke-linecap="round" filter="url(#r)">${strokes.join('')}</g>`;
  },
};
