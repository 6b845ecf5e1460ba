import type { Size } from './print.ts';

/** The width, in inches, of the margin around the art in which trim marks are drawn. */
export const MARK_ZONE = 0.25;

/** The least gap, in inches, between a trim line and the inner end of its mark. */
export const MARK_MIN_OFFSET = 1 / 12;

/** How far, in inches, a mark stops outside the bleed's edge. */
export const MARK_PAST_BLEED = 1 / 32;

/** Sides on which no marks may be drawn. */
export interface BlockedSides {
  top?: boolean;
  bottom?: boolean;
  left?: boolean;
  right?: boolean;
}

export type Line = [x1: number, y1: number, x2: number, y2: number];

/** The marks of one cell, on a drawing that is the cell grown by the mark zone on every side. */
export interface TrimMarks extends Size {
  lines: Line[];
}

/** The gap, in inches, between a trim line and its mark. */
export function trimMarkOffset(bleed: number): number {
  return Math.max(bleed + MARK_PAST_BLEED, MARK_MIN_OFFSET);
}

/** The trim marks of one cell, the art with its bleed; all lengths are in the cell's units. */
export function trimMarkLines(
  cell: Size,
  zone: number,
  bleed: number,
  blocked: BlockedSides = {},
  unitsPerInch = 1,
): TrimMarks {
  const width = cell.width + 2 * zone;
  const height = cell.height + 2 * zone;
  const trim = zone + bleed;
  const reach = trim - trimMarkOffset(bleed / unitsPerInch) * unitsPerInch;
  const lines: Line[] = [];
  if (!(reach > 0)) return { width, height, lines };
  for (const x of [trim, width - trim]) {
    if (!blocked.top) lines.push([x, 0, x, reach]);
    if (!blocked.bottom) lines.push([x, height - reach, x, height]);
  }
  for (const y of [trim, height - trim]) {
    if (!blocked.left) lines.push([0, y, reach, y]);
    if (!blocked.right) lines.push([width - reach, y, width, y]);
  }
  return { width, height, lines };
}
