import {
  gridBox,
  isFrame,
  isMosaic,
  isTile,
  itemBox,
  itemOf,
  tilesOf,
  type CollageDivider,
  type CollageItem,
  type CollageProject,
  type TileFrame,
} from '@vantelle/design-format/collage/index';
import { holds } from '../../../shared/studio/stage/turned-box.ts';
import type { Point } from '../state/collage-types.ts';

export interface Picking {
  /** Items that are looked through. */
  skip?: readonly string[];
  /** Only frames and the parts of mosaics. */
  frames?: boolean;
  /** The parts of all mosaics, not only of the open one. */
  parts?: boolean;
}

/** The mosaic that is chosen, or that a chosen part belongs to: its parts can be pressed one by one. */
export function openMosaic(project: CollageProject, chosen: readonly string[]): string | null {
  for (const id of chosen) {
    const item = itemOf(project, id);
    if (isMosaic(item)) return id;
    if (isTile(item)) return item.tile.of;
  }
  return null;
}

const partAt = (
  project: CollageProject,
  mosaic: string,
  point: Point,
  skip: readonly string[],
): TileFrame | undefined =>
  tilesOf(project, mosaic).find(
    (tile) => !tile.hidden && !skip.includes(tile.id) && holds(itemBox(project, tile), point),
  );

/** The foremost item under a point. Hidden ones aren't there, locked ones are. */
export function pickItem(
  project: CollageProject,
  point: Point,
  open: string | null,
  { skip = [], frames = false, parts = frames }: Picking = {},
): CollageItem | null {
  const there = project.items.filter((item) => !item.hidden && !skip.includes(item.id) && !isTile(item));
  for (const item of there.toReversed()) {
    if (!holds(itemBox(project, item), point)) continue;
    const isOpen = isMosaic(item) && (parts || item.id === open);
    const part = isOpen ? partAt(project, item.id, point, skip) : undefined;
    if (part) return part;
    if (!frames || isFrame(item)) return item;
  }
  return null;
}

/** A frame of the page's grid and a part of a mosaic stay where they are: dragging them takes their photo along. */
export const isFixed = (item: CollageItem): boolean => isFrame(item) && !item.box;

export const canTurn = (item: CollageItem): boolean => !isFixed(item) && !isMosaic(item);

/** The line between frames that a point is close to, unless something free lies over it. */
export function dividerAt(
  project: CollageProject,
  lines: readonly CollageDivider[],
  point: Point,
  reach: number,
): CollageDivider | null {
  const on = pickItem(project, point, null);
  if (on && !(isFrame(on) && on.cell)) return null;
  const { x, y, width, height } = gridBox(project);
  const at = { x: (point.x - x) / width, y: (point.y - y) / height };
  const near = Math.max(project.spacing / 2, reach);
  const isNear = ({ axis, at: line, from, to }: CollageDivider): boolean => {
    const [side, across, along] = axis === 'x' ? [width, at.x, at.y] : [height, at.y, at.x];
    return Math.abs(across - line) * side <= near && along >= from && along <= to;
  };
  return lines.find(isNear) ?? null;
}
