import { clamp } from '../video/maths.ts';
import { cellOf, gridBox, itemBox } from './frame-place.ts';
import { isFrame, isLocked, isMosaic, isTile, isTiled, itemOf, replaceItem } from './items.ts';
import type { CollageItem, CollageProject, PlacedBox } from './project-types.ts';
import { isSame } from '../documents/project-history.ts';

function placed(project: CollageProject, item: CollageItem, box: PlacedBox): CollageItem {
  if (isTile(item)) return item;
  if (isTiled(item)) return { ...item, cell: cellOf(project, box) };
  const { x, y, width, height, rotation } = box;
  if (isFrame(item)) return { ...item, box: { x, y, width, height, rotation } };
  return isMosaic(item) ? { ...item, x, y, width, height } : { ...item, x, y, width, height, rotation };
}

/** Puts an item into a box. Tiles stay where their mosaic has them. */
export const placeItem = (project: CollageProject, id: string, box: PlacedBox): CollageProject =>
  replaceItem(project, id, (item) => {
    const next = placed(project, item, box);
    return isSame(item, next) ? item : next;
  });

function moveOne(project: CollageProject, id: string, dx: number, dy: number): CollageProject {
  const item = itemOf(project, id);
  if (!item || isLocked(project, item)) return project;
  if (!isTiled(item)) {
    const box = itemBox(project, item);
    return placeItem(project, id, { ...box, x: box.x + dx, y: box.y + dy });
  }
  const { width, height } = gridBox(project);
  const x = clamp(item.cell.x + dx / width, 0, Math.max(0, 1 - item.cell.w));
  const y = clamp(item.cell.y + dy / height, 0, Math.max(0, 1 - item.cell.h));
  const isMoved = x !== item.cell.x || y !== item.cell.y;
  return replaceItem(project, id, () => (isMoved ? { ...item, cell: { ...item.cell, x, y } } : item));
}

/** Moves items by collage pixels. Locked ones and tiles stay; frames of the grid stay within the margin. */
export const moveItems = (
  project: CollageProject,
  ids: readonly string[],
  dx: number,
  dy: number,
): CollageProject => ids.reduce((next, id) => moveOne(next, id, dx, dy), project);
