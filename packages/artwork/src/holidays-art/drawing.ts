import { around, circ, heart, p, r1, sp, TAU, times, turn } from '../drawing-kit/index.ts';

/** What is white keeps an edge on a white page. */
export const EDGED = 'stroke="#d5dbe3" stroke-width="1.4" stroke-linejoin="round"';

/** A firework of rays and sparks. */
export function burst(cx: number, cy: number, r: number, count: number, colour: string, width = 2.6): string {
  const rays = times(count, (i) => {
    const cos = Math.cos((TAU * i) / count);
    const sin = Math.sin((TAU * i) / count);
    const at = (reach: number): string => `${r1(cx + reach * r * cos)} ${r1(cy + reach * r * sin)}`;
    return sp(`M${at(0.3)} L${at(1)}`, colour, width);
  });
  const sparks = around(count, cx, cy, () => 1.12 * r, -Math.PI / 2 + Math.PI / count);
  return [...rays, ...sparks.map(([x, y]) => p(circ(x, y, 0.7 * width), colour))].join('');
}

/** Every other of so many stripes across a rectangle. */
export const flagStripes = (x: number, y: number, width: number, height: number, count: number): string =>
  times(count, (i) =>
    i % 2 ? '' : `M${x} ${r1(y + (i * height) / count)} h${width} v${r1(height / count)} h${-width} Z`,
  ).join(' ');

/** An egg of that scale, 68 by 84 at scale 1. */
export function egg(cx: number, cy: number, s: number): string {
  const at = (x: number, y: number): string => `${r1(cx + x * s)} ${r1(cy + y * s)}`;
  const right = `C${at(26, -40)} ${at(34, 4)} ${at(34, 14)} C${at(34, 34)} ${at(18, 44)} ${at(0, 44)}`;
  return `M${at(0, -40)} ${right} C${at(-18, 44)} ${at(-34, 34)} ${at(-34, 14)} C${at(-34, 4)} ${at(-26, -40)} ${at(0, -40)} Z`;
}

/** Leaves of clover, hearts whose points meet. */
export function clover(cx: number, cy: number, s: number, count: number, fill: string): string {
  const first = count === 3 ? 0 : 45;
  return times(count, (i) =>
    p(heart(cx, cy - 22 * s, 0.5 * s), fill, turn((360 * i) / count + first, cx, cy)),
  ).join('');
}
