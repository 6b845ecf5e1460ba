import { r1, times } from '../../drawing-kit/index.ts';
import type { TextureContext } from '../definition.ts';
import { lg, paper, specks, turb, vignette } from '../kit.ts';

/** Lines as age leaves them: soft by so much, and nowhere straight. */
const worn = (id: string, frequency: number, scale: number, seed: number, softness: number): string =>
  `<filter id="${id}" x="-0.1" y="-0.1" width="1.2" height="1.2" color-interpolation-filters="sRGB">${turb(frequency, 3, seed)}<feDisplacementMap in="SourceGraphic" scale="${scale}" xChannelSelector="R" yChannelSelector="G"/><feGaussianBlur stdDeviation="${softness}"/></filter>`;

/** A sheet that was handled for centuries: clouded, fibrous, and brown where hands and air came to it. */
export function parchment(context: TextureContext, seed: number): string {
  const { W, H } = context;
  const rim = `fill="none" stroke="#7d5426" stroke-width="46" stroke-opacity=".5" filter="url(#e)"`;
  return [
    paper(context, 'l', '#f3e4c3', seed),
    specks(context, 'c', '#a9783f', 0.0045, 5, seed, 1.7, -0.7),
    specks(context, 'f', '#8a6233', 0.05, 4, seed + 3, 0.5, -0.2),
    specks(context, 's', '#7d5426', 0.06, 2, seed + 5, 5, -3.85),
    vignette(context, 'v', '#8a5f2c', 0.42),
    worn('e', 0.011, 60, seed + 7, 16),
    `<rect x="-8" y="-8" width="${W + 16}" height="${H + 16}" ${rim}/>`,
  ].join('');
}

/** Light on paper that was folded so many times: each part slopes the other way. */
function slopes({ W, H }: TextureContext, columns: number, rows: number): string {
  const dark = '#5f3d18';
  const light = '#fff6df';
  const slope = (from: string, to: string) =>
    [
      [from, 0, 0.16],
      [from, 0.35, 0.03],
      [to, 1, 0.12],
    ] as const;
  const ways = [slope(dark, light), slope(light, dark)];
  return [
    ...ways.flatMap((way, i) => [lg(`x${i}`, way, 0, 0, 1, 0), lg(`y${i}`, way)]),
    ...times(columns, (i) => {
      return `<rect x="${r1((i * W) / columns)}" width="${r1(W / columns)}" height="${H}" fill="url(#x${i % 2})"/>`;
    }),
    ...times(rows, (i) => {
      return `<rect y="${r1((i * H) / rows)}" width="${W}" height="${r1(H / rows)}" fill="url(#y${i % 2})"/>`;
    }),
  ].join('');
}

/** A parchment that was folded small and carried about. */
export function treasureMap(context: TextureContext, seed: number): string {
  const { W, H } = context;
  const columns = 3;
  const rows = Math.max(2, Math.round((3 * H) / W));
  const folds = [
    ...times(columns - 1, (i) => `M${r1(((i + 1) * W) / columns)} -9V${H + 9}`),
    ...times(rows - 1, (i) => `M-9 ${r1(((i + 1) * H) / rows)}H${W + 9}`),
  ].join('');
  return [
    parchment(context, seed),
    slopes(context, columns, rows),
    worn('k', 0.014, 8, seed + 9, 0.8),
    `<g fill="none" filter="url(#k)"><path d="${folds}" stroke="#5f3d18" stroke-opacity=".5" stroke-width="2.4"/>`,
    `<path d="${folds}" transform="translate(2.2 2.2)" stroke="#fff6df" stroke-opacity=".6" stroke-width="2"/></g>`,
  ].join('');
}
