import { frameBox } from './frame-place.ts';
import { EPS, isFrame, isMosaic, isTile, isTiled, itemOf, tilesOf, type TiledFrame } from './items.ts';
import type { Cell } from './mosaic-cells.ts';
import type { CollageItem, CollageProject, FrameItem, PlacedBox } from './project-types.ts';

export type SplitInto = 'columns' | 'rows';
type NewId = () => string;

const halfCells = ({ x, y, w, h }: Cell, into: SplitInto): [Cell, Cell] =>
  into === 'columns'
    ? [
        { x, y, w: w / 2, h },
        { x: x + w / 2, y, w: w / 2, h },
      ]
    : [
        { x, y, w, h: h / 2 },
        { x, y: y + h / 2, w, h: h / 2 },
      ];

/** The halves of a box that may be turned: they lie side by side as it sees it. */
function halfBoxes(box: PlacedBox, into: SplitInto): [PlacedBox, PlacedBox] {
  const angle = (box.rotation * Math.PI) / 180;
  const isWide = into === 'columns';
  const [width, height] = isWide ? [box.width / 2, box.height] : [box.width, box.height / 2];
  const [dx, dy] = isWide
    ? [(width / 2) * Math.cos(angle), (width / 2) * Math.sin(angle)]
    : [(-height / 2) * Math.sin(angle), (height / 2) * Math.cos(angle)];
  const left = box.x + (box.width - width) / 2;
  const top = box.y + (box.height - height) / 2;
  const half = (side: number): PlacedBox => ({
    x: left + side * dx,
    y: top + side * dy,
    width,
    height,
    rotation: box.rotation,
  });
  return [half(-1), half(1)];
}

/** Cuts a frame in the middle. The second half lies in front of the first, and is empty unless the photo is copied. */
export function splitFrame(
  project: CollageProject,
  id: string,
  into: SplitInto,
  newId: NewId,
  copyPhoto = false,
): CollageProject {
  const frame = itemOf(project, id);
  if (!isFrame(frame) || isTile(frame)) return project;
  const { image, name: _name, ...look } = frame;
  const places = frame.cell
    ? halfCells(frame.cell, into).map((cell) => ({ cell }))
    : halfBoxes(frameBox(project, frame), into).map((box) => ({ box }));
  const first = { ...frame, ...places[0] };
  const second = { ...look, ...(copyPhoto && image && { image: { ...image } }), ...places[1]!, id: newId() };
  return { ...project, items: project.items.flatMap((item) => (item === frame ? [first, second] : [item])) };
}

/** The cell round some others. */
function around(cells: readonly Cell[]): Cell {
  const x = Math.min(...cells.map((cell) => cell.x));
  const y = Math.min(...cells.map((cell) => cell.y));
  const right = Math.max(...cells.map((cell) => cell.x + cell.w));
  return { x, y, w: right - x, h: Math.max(...cells.map((cell) => cell.y + cell.h)) - y };
}

const areaOf = ({ w, h }: Cell): number => w * h;

const reachesInto = (cell: Cell, { x, y, w, h }: Cell): boolean =>
  cell.x < x + w - EPS && cell.x + cell.w > x + EPS && cell.y < y + h - EPS && cell.y + cell.h > y + EPS;

/** Makes one frame of several that fill a rectangle together and aren't locked. It has the first photo among them. */
export function mergeFrames(project: CollageProject, ids: readonly string[]): CollageProject {
  const chosen = [...new Set(ids)].map((id) => itemOf(project, id));
  const frames = chosen.filter(isTiled);
  if (frames.length < 2 || frames.length < chosen.length || frames.some(({ locked }) => locked))
    return project;
  const cell = around(frames.map((frame) => frame.cell));
  const filled = frames.reduce((sum, frame) => sum + areaOf(frame.cell), 0);
  const others = project.items.filter((item): item is TiledFrame => isTiled(item) && !frames.includes(item));
  if (Math.abs(filled - areaOf(cell)) > 1e-3 || others.some((other) => reachesInto(other.cell, cell)))
    return project;
  const kept = frames.find(({ image }) => image) ?? frames[0]!;
  const items = project.items.flatMap((item): CollageItem[] => {
    if (item === kept) return [{ ...kept, cell }];
    return frames.some((frame) => frame === item) ? [] : [item];
  });
  return { ...project, items };
}

/** Across the longer side of a frame. */
const longWay = (project: CollageProject, frame: FrameItem): SplitInto => {
  const { width, height } = frameBox(project, frame);
  return width >= height ? 'columns' : 'rows';
};

/** An item a little further on. What the grid or a mosaic places stays. */
export function shifted(item: CollageItem, by: number): CollageItem {
  if (!isFrame(item)) return { ...item, x: item.x + by, y: item.y + by };
  return item.box ? { ...item, box: { ...item.box, x: item.box.x + by, y: item.box.y + by } } : item;
}

/** A copy belongs to the person, wherever its original came from: no layout takes it away. */
export function ownItem(item: CollageItem): CollageItem {
  if (item.kind === 'mosaic') {
    const { fromLayout: _layout, ...mosaic } = item;
    return mosaic;
  }
  if (item.kind !== 'text') return item;
  const { fromTemplate: _template, inTemplate: _place, ...text } = item;
  return text;
}

/** A mosaic is copied with its tiles, and alone where it is in a group. */
function mosaicCopy(project: CollageProject, mosaic: CollageItem, newId: NewId): CollageItem[] {
  const { groupId: _group, ...alone } = mosaic;
  const copy = { ...alone, id: newId() } as CollageItem;
  const tiles = tilesOf(project, mosaic.id).map((tile) => ({
    ...tile,
    id: newId(),
    tile: { ...tile.tile, of: copy.id },
  }));
  return [copy, ...tiles];
}

const OFFSET = 0.04;

/** Copies items next to themselves; of frames of the grid, which has no room beside them, both halves show the photo. */
export function duplicateItems(
  project: CollageProject,
  ids: readonly string[],
  newId: NewId,
): { project: CollageProject; ids: string[] } {
  const by = OFFSET * Math.min(project.width, project.height);
  const groups = new Map<string, string>();
  const made: string[] = [];
  let next = project;
  for (const item of ids.map((id) => itemOf(project, id))) {
    if (!item || isTile(item)) continue;
    if (isTiled(item)) {
      const id = newId();
      const now = itemOf(next, item.id) as FrameItem;
      next = splitFrame(next, item.id, longWay(next, now), () => id, true);
      made.push(id);
      continue;
    }
    const own = ownItem(shifted(item, by));
    const copies = isMosaic(own) ? mosaicCopy(next, own, newId) : [{ ...own, id: newId() }];
    const [copy] = copies as [CollageItem];
    if (copy.groupId) {
      groups.set(copy.groupId, groups.get(copy.groupId) ?? newId());
      copies[0] = { ...copy, groupId: groups.get(copy.groupId)! };
    }
    next = { ...next, items: [...next.items, ...copies] };
    made.push(copy.id);
  }
  return { project: next, ids: made };
}
