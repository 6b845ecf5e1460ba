import {
  isHidden,
  isTile,
  itemBox,
  type CollageProject,
  type PlacedBox,
} from '@vantelle/design-format/collage/index';
import type { Lines } from '../../../shared/studio/stage/grips.ts';
import { boundsOf } from '../../../shared/studio/stage/turned-box.ts';

/** A line that something snapped to, in collage pixels. */
export interface Guide {
  axis: 'x' | 'y';
  at: number;
}

export interface Snap {
  x: number;
  y: number;
  guides: readonly Guide[];
}

/** The edges and the middle of a box. */
export const linesOf = ({ x, y, width, height }: PlacedBox): Lines => ({
  x: [x, x + width / 2, x + width],
  y: [y, y + height / 2, y + height],
});

/** All lines that what is moving can snap to: the page, its margin, and everything that stays. */
export function snapLines(project: CollageProject, moving: readonly string[]): Lines {
  const { width, height, margin } = project;
  const page = (side: number): number[] => [0, side / 2, side, margin, side - margin];
  const others = project.items
    .filter((item) => !moving.includes(item.id) && !isTile(item) && !isHidden(project, item))
    .map((item) => linesOf(boundsOf(itemBox(project, item))));
  return {
    x: [...page(width), ...others.flatMap(({ x }) => x)],
    y: [...page(height), ...others.flatMap(({ y }) => y)],
  };
}

/** The shortest way from one of the edges to one of the lines; of two as short, the first. */
function nearest(edges: readonly number[], lines: readonly number[], reach: number) {
  let best: { by: number; at: number } | null = null;
  for (const edge of edges)
    for (const at of lines) {
      const by = at - edge;
      if (Math.abs(by) <= reach && (!best || Math.abs(by) < Math.abs(best.by))) best = { by, at };
    }
  return best;
}

/** How far edges go on to lines within reach, and the lines that they meet. */
export function snapTo(edges: Lines, lines: Lines, reach: number): Snap {
  const x = nearest(edges.x, lines.x, reach);
  const y = nearest(edges.y, lines.y, reach);
  const guides: Guide[] = [];
  if (x) guides.push({ axis: 'x', at: x.at });
  if (y) guides.push({ axis: 'y', at: y.at });
  return { x: x?.by ?? 0, y: y?.by ?? 0, guides };
}
