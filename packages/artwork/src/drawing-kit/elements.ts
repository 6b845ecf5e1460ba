import { r1, times } from '@vantelle/design-format/shapes/numbers';
import { circ } from './figures.ts';

/** Markup in one piece or several, later ones over earlier ones. */
export type Parts = string | readonly string[];

const more = (extra: string): string => (extra ? ` ${extra}` : '');

/** A filled path; `extra` is further attributes as text. */
export const p = (d: string, fill: string, extra = ''): string =>
  `<path d="${d}" fill="${fill}"${more(extra)}/>`;

const ROUND_ENDS = ['stroke-linecap', 'stroke-linejoin'] as const;

/** A line without a filling. Its ends and bends are round unless `extra` says otherwise. */
export function sp(d: string, stroke: string, width: number, extra = ''): string {
  const round = ROUND_ENDS.filter((name) => !extra.includes(name)).map((name) => `${name}="round"`);
  const rest = [...round, ...(extra ? [extra] : [])];
  return `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}"${more(rest.join(' '))}/>`;
}

/** A filled path whose corners are rounded by half that width. */
export const soft = (d: string, fill: string, width: number): string =>
  p(d, fill, `stroke="${fill}" stroke-width="${width}" stroke-linejoin="round"`);

/** An ellipse by its centre and half axes. */
export const ellipse = (cx: number, cy: number, rx: number, ry: number, fill: string, extra = ''): string =>
  `<ellipse cx="${r1(cx)}" cy="${r1(cy)}" rx="${r1(rx)}" ry="${r1(ry)}" fill="${fill}"${more(extra)}/>`;

/** The attribute that turns something by degrees, clockwise, about a point. */
export const turn = (degrees: number, cx = 50, cy = 50): string =>
  `transform="rotate(${r1(degrees)} ${r1(cx)} ${r1(cy)})"`;

/** Markup that is moved, scaled or turned as one. */
export const group = (transform: string, parts: Parts): string =>
  `<g transform="${transform}">${[parts].flat().join('')}</g>`;

/** Markup turned by degrees, clockwise, about a point. */
export const turned = (degrees: number, parts: Parts, cx = 50, cy = 50): string =>
  `<g ${turn(degrees, cx, cy)}>${[parts].flat().join('')}</g>`;

/** Markup with its mirror image, side by side in a box of that width. */
export const mirrorX = (markup: string, width = 100): string =>
  markup + group(`translate(${width} 0) scale(-1 1)`, markup);

/** Petals that stand on a centre, the first pointing up. */
export const petals = (
  count: number,
  cx: number,
  cy: number,
  length: number,
  width: number,
  fill: string,
  start = 0,
): string =>
  times(count, (i) =>
    ellipse(cx, cy - length / 2, width / 2, length / 2, fill, turn(start + (360 / count) * i, cx, cy)),
  ).join('');

/** A blossom of six petals round its heart. */
export const blossom = (x: number, y: number, size: number, fill: string, heart: string): string =>
  petals(6, x, y, size, 0.62 * size, fill) + p(circ(x, y, 0.3 * size), heart);

/** A plain leaf from its stalk along an angle in degrees. */
export function leafAt(x: number, y: number, angle: number, length: number, fill: string): string {
  const at = (across: number, down: number): string => `${r1(across * length)} ${r1(down * length)}`;
  const outline = `M0 0 C${at(0.3, -0.32)} ${at(0.7, -0.32)} ${at(1, 0)} C${at(0.7, 0.32)} ${at(0.3, 0.32)} 0 0 Z`;
  return p(outline, fill, `transform="translate(${r1(x)} ${r1(y)}) rotate(${r1(angle)})"`);
}
