import { r1, times } from './numbers.ts';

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

/** An ellipse by its centre and half axes. */
export const ellipse = (cx: number, cy: number, rx: number, ry: number, fill: string, extra = ''): string =>
  `<ellipse cx="${r1(cx)}" cy="${r1(cy)}" rx="${r1(rx)}" ry="${r1(ry)}" fill="${fill}"${more(extra)}/>`;

/** The attribute that turns something by degrees, clockwise, about a point. */
export const turn = (degrees: number, cx = 50, cy = 50): string =>
  `transform="rotate(${r1(degrees)} ${r1(cx)} ${r1(cy)})"`;

/** Markup that is moved, scaled or turned as one. */
export const group = (transform: string, ...parts: string[]): string =>
  `<g transform="${transform}">${parts.join('')}</g>`;

/** Markup turned by degrees, clockwise, about a point. */
export const turned = (degrees: number, markup: string, cx = 50, cy = 50): string =>
  `<g ${turn(degrees, cx, cy)}>${markup}</g>`;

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
