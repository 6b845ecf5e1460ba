import { poly, r1, TAU, times, type Point } from '../../drawing-kit/index.ts';
import type { TextureContext } from '../definition.ts';
import { blurF, grain, lg, paper } from '../kit.ts';

/** The two parts of a facet beside a fold through a point, whose normal has that angle. */
function split(facet: readonly Point[], [x, y]: Point, angle: number): Point[][] {
  const side = ([px, py]: Point): number => (px - x) * Math.cos(angle) + (py - y) * Math.sin(angle);
  return [1, -1].map((sign) =>
    facet.flatMap((from, i) => {
      const to = facet[(i + 1) % facet.length]!;
      const a = sign * side(from);
      const b = sign * side(to);
      const t = a / (a - b);
      const cut: Point[] =
        a * b < 0 ? [[from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t]] : [];
      return a >= 0 ? [from, ...cut] : cut;
    }),
  );
}

/** Paper that was crushed and smoothed out again: flat facets between sharp folds, each in its own light. */
export function crumpled(context: TextureContext, seed: number, folds: number): string {
  const { W, H, r } = context;
  const corners = [
    [-9, -9],
    [W + 9, -9],
    [W + 9, H + 9],
    [-9, H + 9],
  ] as const;
  let facets: Point[][] = [[...corners]];
  for (let fold = 0; fold < folds; fold++)
    facets = facets.flatMap((facet) => {
      const sum = facet.reduce(([x, y], [px, py]): Point => [x + px, y + py], [0, 0]);
      const middle: Point = [sum[0] / facet.length, sum[1] / facet.length];
      return fold > 3 && r() < 0.22 ? [facet] : split(facet, middle, r() * TAU);
    });
  const lights = times(8, (i) => {
    const x = Math.cos((i * TAU) / 8) / 2;
    const y = Math.sin((i * TAU) / 8) / 2;
    return lg(
      `f${i}`,
      [
        ['#3a3f4a', 0, 0.2],
        ['#3a3f4a', 0.6, 0.03],
        ['#ffffff', 1, 0.7],
      ],
      0.5 - x,
      0.5 - y,
      0.5 + x,
      0.5 + y,
    );
  });
  const lit = facets
    .filter(({ length }) => length > 2)
    .map((facet) => {
      const light = `fill="url(#f${Math.floor(8 * r())})" opacity="${r1(0.3 + 0.7 * r())}"`;
      return `<path d="${poly(facet)}" ${light}/>`;
    });
  return `${paper(context, 'l', '#fbfbf9', seed)}${lights.join('')}${blurF('b', 1.6)}<g filter="url(#b)">${lit.join('')}</g>${grain(context, 'g', 0.15, 2)}`;
}
