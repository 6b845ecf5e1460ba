import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext, TextureDefinition } from '../definition.ts';
import { alphaM, at, blurF, crackPath, fill, layer, turb } from '../kit.ts';

interface Shadow {
  k: string;
  shade: string;
  s: number;
}

type Draw = (context: TextureContext, shade: string) => string;

/** What lets the light through a dark room, or keeps it out of a bright one. */
const onShade = (context: TextureContext, shade: string, blur: number, inside: string): string =>
  `${fill(context, shade)}${blurF('b', blur)}<g filter="url(#b)" ${inside}</g>`;

const onWhite = (context: TextureContext, shade: string, blur: number, shapes: string): string =>
  `${fill(context, '#fff')}${blurF('b', blur)}<g fill="${shade}" filter="url(#b)">${shapes}</g>`;

const KINDS: Record<string, Draw> = {
  window(context, shade) {
    const { W, H } = context;
    const width = W / 3.2;
    const height = H / 2.6;
    const panes = times(6, (index) => {
      const x = 0.12 * W + Math.floor(index / 2) * width;
      const y = 0.08 * H + (index % 2) * height;
      return `<rect x="${r1(x)}" y="${r1(y)}" width="${r1(0.86 * width)}" height="${r1(0.86 * height)}" fill="#fff"/>`;
    });
    const lean = `transform="skewX(-18) translate(${r1(0.15 * W)} 0)"`;
    return onShade(context, shade, 16, `${lean}>${panes.join('')}`);
  },
  blinds(context, shade) {
    const { W, H } = context;
    const slats = times(Math.ceil((1.8 * H) / 70), (index) => {
      return `<rect x="-200" y="${70 * index - 280}" width="${W + 400}" height="38" fill="#fff"/>`;
    });
    return onShade(context, shade, 10, `transform="rotate(-14 ${W / 2} ${H / 2})">${slats.join('')}`);
  },
  palm(context, shade) {
    const { W, H, r } = context;
    const fronds = times(3, (frond) => {
      const x = ((frond + r()) / 3) * W;
      const y = r() * 0.4 * H;
      const degrees = 40 + r() * 100;
      const angle = (degrees / 180) * Math.PI;
      return times(18, (index) => {
        const t = index / 18;
        const place = at(
          x + Math.cos(angle) * t * 700,
          y + Math.sin(angle) * t * 700,
          1 - 0.5 * t,
          degrees + 90 + (index % 2 ? 60 : -60),
        );
        return `<ellipse cy="-90" rx="16" ry="110" ${place}/>`;
      }).join('');
    });
    return onWhite(context, shade, 9, fronds.join(''));
  },
  leaves(context, shade) {
    const { W, H, r } = context;
    const leaves = times(45, () => {
      const size = `rx="${r1(20 + r() * 25)}" ry="${r1(50 + r() * 40)}"`;
      return `<ellipse ${size} ${at(r() * W, r() * H, 1, r() * 180)}/>`;
    });
    return onWhite(context, shade, 11, leaves.join(''));
  },
  branches: (context, shade) =>
    `${fill(context, '#fff')}${blurF('b', 6)}<path d="${crackPath(context, 6, 30, 0.5, 0.35)}" fill="none" stroke="${shade}" stroke-width="10" stroke-linecap="round" filter="url(#b)"/>`,
};

export const shadows: TextureDefinition<Shadow> = {
  id: 'shadows',
  name: 'Light and shadow',
  tags: 'window blinds palm leaves branches sun overlay shade',
  blend: 'multiply',
  opacity: 0.7,
  v: [
    ['Window', { k: 'window', shade: '#8b8f9a', s: 1 }],
    ['Blinds', { k: 'blinds', shade: '#8d867c', s: 1 }],
    ['Palm', { k: 'palm', shade: '#8f939c', s: 1 }],
    ['Leaves', { k: 'leaves', shade: '#9aa095', s: 1 }],
    ['Branches', { k: 'branches', shade: '#8d8a88', s: 1 }],
    ['Dappled light', { k: 'dappled', shade: '#84807a', s: 6 }],
    ['Evening window', { k: 'window', shade: '#b07f6a', s: 1 }],
    ['Summer shade', { k: 'leaves', shade: '#7fa080', s: 1 }],
  ],
  make: ({ k, shade, s }, context) =>
    KINDS[k]?.(context, shade) ??
    fill(context, '#fff') +
      layer(context, 'd', `${turb(0.008, 3, s)}${alphaM(shade, 7, -3.2)}<feGaussianBlur stdDeviation="6"/>`),
};
