import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { fill, full, rg, roughF, specks } from '../kit.ts';

/** White on black: multiplied with the page's colour, the white lets it through. */
export const masks: TextureDefinition<{ k: string; s: number }> = {
  id: 'masks',
  name: 'Masks',
  tags: 'frame edge torn brush spray vignette cut-out black white',
  blend: 'multiply',
  v: [
    ['Torn edge', { k: 'torn', s: 4 }],
    ['Soft edge', { k: 'vignette', s: 1 }],
    ['Brush stroke', { k: 'brush', s: 7 }],
    ['Rough circle', { k: 'circle', s: 3 }],
    ['Spray', { k: 'spray', s: 5 }],
    ['Ink blots', { k: 'blots', s: 2 }],
    ['Torn, wilder', { k: 'torn', s: 21 }],
    ['Dry brush', { k: 'brush', s: 33 }],
  ],
  make({ k, s }, context) {
    const { W, H, r } = context;
    const least = Math.min(W, H);
    const white = (element: string, filter = 'r') =>
      element.replace('/>', ` fill="#fff" filter="url(#${filter})"/>`);
    const box = (x: number, y: number, width: number, height: number, more = '') =>
      `<rect x="${r1(x * W)}" y="${r1(y * H)}" width="${r1(width * W)}" height="${r1(height * H)}"${more}/>`;
    const drawn: Record<string, () => string> = {
      vignette: () =>
        rg(
          'v',
          [
            ['#fff', 0],
            ['#fff', 0.35],
            ['#000', 1],
          ],
          0.5,
          0.5,
          0.62,
        ) + full(context, 'fill="url(#v)"'),
      torn: () => roughF('r', 0.02, 70, s) + white(box(0.1, 0.1, 0.8, 0.8)),
      brush: () => roughF('r', 0.03, 90, s, 1) + white(box(0.06, 0.3, 0.88, 0.4, ' rx="40"')),
      circle: () =>
        roughF('r', 0.025, 80, s) + white(`<circle cx="${W / 2}" cy="${H / 2}" r="${r1(0.38 * least)}"/>`),
      spray: () =>
        rg('v', [
          ['#fff', 0],
          ['#fff', 0.3],
          ['#fff', 1, 0],
        ]) +
        `<mask id="m">${full(context, 'fill="url(#v)"')}</mask>` +
        specks(context, 's', '#fff', 0.5, 2, s, 3.2, -0.9, 'fractalNoise', 'mask="url(#m)"'),
    };
    const blots = () => {
      const drops = times(26, () => {
        const x = W / 2 + (r() - 0.5) * W * 0.7;
        const y = H / 2 + (r() - 0.5) * H * 0.7;
        return `<circle cx="${r1(x)}" cy="${r1(y)}" r="${r1(6 + r() * r() * 90)}"/>`;
      });
      const middle = `<circle cx="${W / 2}" cy="${H / 2}" r="${r1(0.22 * least)}"/>`;
      return `${roughF('r', 0.03, 40, s)}<g fill="#fff" filter="url(#r)">${drops.join('')}${middle}</g>`;
    };
    return fill(context, '#000') + (drawn[k] ?? blots)();
  },
};
