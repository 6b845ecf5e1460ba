import { circ, hatch, p, poly, r1, sp, type Point } from '../drawing-kit/index.ts';
import { bounds, leaf, type Outline } from './outlines.ts';

export const INK = '#2b2118';
export const PAPER = '#ffffff';

/** How a shape is shaded: levels run from -1 at its upper left to 1 at its lower right. */
interface Shading {
  angle?: number;
  gap?: number;
  /** Where hatching begins, and where a second layer crosses it. */
  from?: number;
  deep?: number;
  width?: number;
}

/** A line of ink, or nothing where there is nothing to draw. */
export const ink = (d: string, width: number): string => (d ? sp(d, INK, width) : '');

/** Eyes, berries and seeds. */
export const dots = (...places: readonly [x: number, y: number, r: number][]): string =>
  p(places.map((place) => circ(...place)).join(''), INK);

/** A paper shape whose lower right is hatched, as if the light fell from the upper left. */
export function engrave(
  outline: Outline,
  { angle = 35, gap = 2.3, from = -0.1, deep = 0.45, width = 1.6 }: Shading = {},
): string {
  const { cx, cy, rx, ry } = bounds(outline);
  const darker =
    (than: number) =>
    (x: number, y: number): boolean =>
      ((x - cx) / rx + (y - cy) / ry) / 2 > than;
  return [
    p(poly(outline), PAPER),
    ink(hatch(outline, angle, gap, darker(from)), 0.75),
    deep < 1 ? ink(hatch(outline, angle + 70, gap * 1.15, darker(deep)), 0.6) : '',
    ink(poly(outline), width),
  ].join('');
}

/** A leaf that is hatched on one side of its midrib. */
export function engravedLeaf([x0, y0]: Point, [x1, y1]: Point, width: number, gap = 1.7, count = 18): string {
  const outline = leaf(x0, y0, x1, y1, width, count);
  const across = (Math.atan2(y1 - y0, x1 - x0) * 180) / Math.PI + 60;
  const right = (x: number, y: number): boolean => (x1 - x0) * (y - y0) - (y1 - y0) * (x - x0) > 0;
  const midrib = `M${r1(x0)} ${r1(y0)} L${r1(x0 + 0.85 * (x1 - x0))} ${r1(y0 + 0.85 * (y1 - y0))}`;
  return [
    p(poly(outline), PAPER),
    ink(hatch(outline, across, gap, right), 0.6),
    ink(poly(outline), 1.2),
    ink(midrib, 0.8),
  ].join('');
}
