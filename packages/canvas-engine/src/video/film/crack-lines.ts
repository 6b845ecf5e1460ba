import { clamp, rng, smooth, TAU, type RevealMask } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';

export type Point = readonly [x: number, y: number];

interface Impact {
  impact: Point;
  /** How far the pane's last corner is from there. */
  far: number;
}

/** Each crack as points at even steps from the impact outwards. */
export function cracksOf({ impact, far }: Impact, q: number, { count, seed }: RevealMask): Point[][] {
  const cracks = clamp(Math.round(count || 12), 6, 24);
  const random = rng(seed);
  const angles = Array.from(
    { length: cracks },
    (_, crack) => ((crack + 0.2 + 0.6 * random()) / cracks) * TAU,
  );
  return angles.map((angle) => {
    const reach = far * (0.85 + 0.3 * random()) * smooth(0.15, 0.5, q);
    return Array.from({ length: 7 }, (_, at): Point => {
      const bent = angle + 0.12 * (random() - 0.5);
      return [
        impact[0] + Math.cos(bent) * ((reach * at) / 6),
        impact[1] + Math.sin(bent) * ((reach * at) / 6),
      ];
    });
  });
}

/** A line in three parts that don't quite follow it. */
function jag(g: Context2D, [fromX, fromY]: Point, [toX, toY]: Point, seed: number): void {
  const random = rng(seed);
  const dx = toX - fromX;
  const dy = toY - fromY;
  g.moveTo(fromX, fromY);
  for (const share of [1 / 3, 2 / 3]) {
    const aside = (random() - 0.5) / 6;
    g.lineTo(fromX + dx * share - dy * aside, fromY + dy * share + dx * aside);
  }
  g.lineTo(toX, toY);
}

/** Rings of cracks that join the others, one gap after the other. */
export function traceRings(g: Context2D, cracks: readonly Point[][], q: number, seed: number): void {
  for (let ring = 1; ring <= 5; ring++) {
    const come = smooth(0.3 + 0.05 * ring, 0.5 + 0.05 * ring, q);
    const reached = come > 0 ? Math.max(1, Math.floor(cracks.length * come)) : 0;
    for (let gap = 0; gap < reached; gap++) {
      const next = cracks[(gap + 1) % cracks.length]!;
      jag(g, cracks[gap]![ring]!, next[ring]!, (seed ^ Math.imul(97 * ring + gap + 1, 2_246_822_507)) >>> 0);
    }
  }
}

/** Runs through the points of each crack. */
export function traceCracks(g: Context2D, cracks: readonly Point[][]): void {
  for (const [start, ...rest] of cracks) {
    g.moveTo(...start!);
    for (const point of rest) g.lineTo(...point);
  }
}
