import { p } from './elements.ts';
import { circ, poly } from './figures.ts';
import { times, type Point } from '@vantelle/design-format/shapes/numbers';
import { rng, type Random } from './random.ts';

/** A polygon as an unsteady hand would cut it. */
export function roughPoly(points: readonly Point[], seed: number, step = 4, jitter = 2.2): string {
  const random = rng(seed);
  return poly(
    points.flatMap((from, i) => roughEdge(from, points[(i + 1) % points.length]!, random, step, jitter)),
  );
}

function roughEdge([ax, ay]: Point, [bx, by]: Point, random: Random, step: number, jitter: number): Point[] {
  const dx = bx - ax;
  const dy = by - ay;
  const length = Math.hypot(dx, dy);
  const count = Math.max(1, Math.round(length / step));
  return times(count, (j) => {
    const t = j / count;
    const aside = (random() - 0.5) * 2 * jitter;
    return [ax + dx * t - (dy / length) * aside, ay + dy * t + (dx / length) * aside];
  });
}

/** Dots that keep apart, as a fine pen sets them. */
export function stipple(
  seed: number,
  count: number,
  inside: (x: number, y: number) => boolean,
  [least, most]: readonly [number, number],
  fill: string,
  [width, height]: readonly [number, number] = [100, 100],
): string {
  const random = rng(seed);
  const dots: [x: number, y: number, r: number][] = [];
  for (let tries = count * 30; tries > 0 && dots.length < count; tries--) {
    const x = random() * width;
    const y = random() * height;
    if (!inside(x, y)) continue;
    const r = least + random() * (most - least);
    if (dots.every((dot) => Math.hypot(dot[0] - x, dot[1] - y) >= dot[2] + r + 0.6)) dots.push([x, y, r]);
  }
  return p(dots.map((dot) => circ(...dot)).join(''), fill);
}
