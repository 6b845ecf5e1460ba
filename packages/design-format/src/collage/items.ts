import type { CollageItem, CollageProject, FrameItem, MosaicItem } from './project-types.ts';
import type { Cell } from './mosaic-cells.ts';

/** Shares that differ by less are the same edge. */
export const EPS = 1e-4;

/** Whether two shares are the same but for rounding. */
export const near = (a: number, b: number): boolean => Math.abs(a - b) < 1e-3;

export const sameCell = (a: Cell, b: Cell): boolean =>
  near(a.x, b.x) && near(a.y, b.y) && near(a.w, b.w) && near(a.h, b.h);

export type TiledFrame = FrameItem & { cell: Cell };
export type TileFrame = FrameItem & { tile: NonNullable<FrameItem['tile']> };

export const isFrame = (item?: CollageItem): item is FrameItem => item?.kind === 'frame';
export const isMosaic = (item?: CollageItem): item is MosaicItem => item?.kind === 'mosaic';

/** Whether an item is a frame of the page's grid. */
export const isTiled = (item?: CollageItem): item is TiledFrame => isFrame(item) && Boolean(item.cell);

/** Whether an item is a part of a mosaic. */
export const isTile = (item?: CollageItem): item is TileFrame => isFrame(item) && Boolean(item.tile);

export const itemOf = ({ items }: CollageProject, id: string): CollageItem | undefined =>
  items.find((item) => item.id === id);

export const framesOf = ({ items }: CollageProject): FrameItem[] => items.filter(isFrame);

/** The parts of a mosaic. */
export const tilesOf = ({ items }: CollageProject, mosaic: string): TileFrame[] =>
  items.filter(isTile).filter(({ tile }) => tile.of === mosaic);

/** An item with what it is part of: a tile is hidden and locked with its mosaic. */
const withMosaic = (project: CollageProject, item: CollageItem): (CollageItem | undefined)[] =>
  isTile(item) ? [item, itemOf(project, item.tile.of)] : [item];

export const isHidden = (project: CollageProject, item: CollageItem): boolean =>
  withMosaic(project, item).some((one) => one?.hidden);

export const isLocked = (project: CollageProject, item: CollageItem): boolean =>
  withMosaic(project, item).some((one) => one?.locked);

/** The project with another item in the place of one; the same project when nothing else comes of it. */
export function replaceItem(
  project: CollageProject,
  id: string,
  make: (item: CollageItem) => CollageItem,
): CollageProject {
  const old = itemOf(project, id);
  const made = old && make(old);
  if (!made || made === old) return project;
  return { ...project, items: project.items.map((item) => (item === old ? made : item)) };
}
