import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureDefinition } from '../definition.ts';
import { blurF, full, lg, r3 } from '../kit.ts';

const STEPS = 20;

export const northernLights: TextureDefinition<{ sky: readonly string[]; a: string; b: string }> = {
  id: 'northern-lights',
  name: 'Northern lights',
  tags: 'aurora polar winter sky night green magic',
  v: [
    ['Green aurora', { sky: ['#03101c', '#0a2a3c'], a: '#43f5a3', b: '#38b6ff' }],
    ['Violet aurora', { sky: ['#0a0618', '#1e1440'], a: '#b06cff', b: '#ff6fb5' }],
    ['Ice aurora', { sky: ['#06131f', '#123a52'], a: '#8ef6ff', b: '#9fffd0' }],
    ['Red aurora', { sky: ['#120509', '#331320'], a: '#ff5a6e', b: '#ffb05c' }],
  ],
  make({ sky, a, b }, context) {
    const { W, H, r } = context;
    const curtains = times(4, (index) => {
      const top = H * (0.15 + r() * 0.35);
      const swing = 40 + r() * 80;
      const bends = 2 + r() * 3;
      const start = r() * 6;
      const edge = times(STEPS + 1, (step) => {
        const t = step / STEPS;
        return `${r1(t * W)} ${r1(top + Math.sin(t * bends + start) * swing)}`;
      });
      const foot = r1(top + 360);
      return `<path d="M-90 ${edge[0]!.split(' ')[1]}L${edge.join('L')}H${W + 90}V${foot}H-90Z" fill="url(#a${index % 2})" opacity="${r3(0.55 + r() * 0.35)}"/>`;
    });
    const stars = times(160, () => {
      const place = `cx="${r1(r() * W)}" cy="${r1(r() * 0.7 * H)}"`;
      return `<circle ${place} r="${r3(0.5 + r() * 1.3)}" opacity="${r3(0.3 + r() * 0.7)}"/>`;
    });
    const hills = `M0 ${r1(0.86 * H)}Q${0.3 * W} ${r1(0.8 * H)} ${0.55 * W} ${r1(0.88 * H)}T${W} ${r1(0.84 * H)}V${H}H0Z`;
    return [
      lg('l', sky),
      full(context, 'fill="url(#l)"'),
      `<g fill="#fff">${stars.join('')}</g>`,
      lg('a0', [
        [a, 0, 0],
        [a, 0.25, 0.9],
        [a, 1, 0],
      ]),
      lg('a1', [
        [b, 0, 0],
        [b, 0.3, 0.8],
        [b, 1, 0],
      ]),
      blurF('b', 22),
      `<g filter="url(#b)" style="mix-blend-mode:screen">${curtains.join('')}</g>`,
      `<path d="${hills}" fill="#05070c"/>`,
    ].join('');
  },
};
