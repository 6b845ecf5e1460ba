import { EPS, isMosaic, isTile, isTiled, itemOf, near, replaceItem, type TiledFrame } from './items.ts';
import type { Cell } from './mosaic-cells.ts';
import type { CollageItem, CollageProject, FrameItem } from './project-types.ts';

/** A side of a hole: the cells that touch it there, and how they close it. */
interface Side {
  touches(cell: Cell, hole: Cell): boolean;
  /** The cell's stretch along the shared edge. */
  along(cell: Cell): [from: number, to: number];
  grown(cell: Cell, hole: Cell): Cell;
}

const down = ({ y, h }: Cell): [number, number] => [y, y + h];
const across = ({ x, w }: Cell): [number, number] => [x, x + w];

const SIDES: readonly Side[] = [
  {
    touches: ({ x, w }, hole) => near(x + w, hole.x),
    along: down,
    grown: (cell, hole) => ({ ...cell, w: cell.w + hole.w }),
  },
  {
    touches: ({ x }, hole) => near(x, hole.x + hole.w),
    along: down,
    grown: (cell, hole) => ({ ...cell, x: hole.x, w: cell.w + hole.w }),
  },
  {
    touches: ({ y, h }, hole) => near(y + h, hole.y),
    along: across,
    grown: (cell, hole) => ({ ...cell, h: cell.h + hole.h }),
  },
  {
    touches: ({ y }, hole) => near(y, hole.y + hole.h),
    along: across,
    grown: (cell, hole) => ({ ...cell, y: hole.y, h: cell.h + hole.h }),
  },
];

/** The frames on a side of a hole, where they fill that side exactly. */
function neighbours(frames: readonly TiledFrame[], hole: Cell, { touches, along }: Side): TiledFrame[] {
  const [from, to] = along(hole);
  const touching = frames.filter(({ cell }) => {
    const [start, end] = along(cell);
    return touches(cell, hole) && end > from + EPS && start < to - EPS;
  });
  const stretches = touching.map(({ cell }) => along(cell));
  const isWithin = stretches.every(([start, end]) => start >= from - 1e-3 && end <= to + 1e-3);
  const covered = stretches.reduce((sum, [start, end]) => sum + end - start, 0);
  return isWithin && near(covered, to - from) ? touching : [];
}

/** Lets the fewest neighbours that can close a hole in the grid grow into it. */
function closeHole(items: readonly CollageItem[], hole: Cell): readonly CollageItem[] {
  const frames = items.filter(isTiled);
  const [closing] = SIDES.map((side) => ({ side, growing: neighbours(frames, hole, side) }))
    .filter(({ growing }) => growing.length)
    .toSorted((a, b) => a.growing.length - b.growing.length);
  if (!closing) return items;
  const { side, growing } = closing;
  return items.map((item) =>
    isTiled(item) && growing.includes(item) ? { ...item, cell: side.grown(item.cell, hole) } : item,
  );
}

function emptied(frame: FrameItem): FrameItem {
  const { image, ...empty } = frame;
  return image ? empty : frame;
}

/** Removes an item, a mosaic with its tiles. A tile only loses its photo, and the grid closes over its frames. */
export function removeOne(project: CollageProject, id: string): CollageProject {
  const gone = itemOf(project, id);
  if (!gone) return project;
  if (isTile(gone)) return replaceItem(project, id, (item) => emptied(item as FrameItem));
  const isTileOf = (item: CollageItem): boolean => isMosaic(gone) && isTile(item) && item.tile.of === id;
  const items = project.items.filter((item) => item !== gone && !isTileOf(item));
  return { ...project, items: isTiled(gone) ? closeHole(items, gone.cell) : items };
}

/** Removes several items. The same neighbours grow, in whatever order they were chosen. */
export const removeItems = (project: CollageProject, ids: readonly string[]): CollageProject =>
  project.items.filter(({ id }) => ids.includes(id)).reduce((next, { id }) => removeOne(next, id), project);
