import {
  isLocked,
  isTile,
  isTiled,
  itemBox,
  moveItems,
  type CollageProject,
  type PlacedBox,
} from '@vantelle/design-format/collage/index';
import type { Side } from './collage-types.ts';

/** How far a box is from each side or middle of the space that it is aligned in. */
const DISTANCES: Readonly<Record<Side, (box: PlacedBox, space: DOMRectReadOnly) => [number, number]>> = {
  left: ({ x }, space) => [space.left - x, 0],
  centre: ({ x, width }, space) => [(space.left + space.right - width) / 2 - x, 0],
  right: ({ x, width }, space) => [space.right - width - x, 0],
  top: ({ y }, space) => [0, space.top - y],
  middle: ({ y, height }, space) => [0, (space.top + space.bottom - height) / 2 - y],
  bottom: ({ y, height }, space) => [0, space.bottom - height - y],
};

function around(boxes: readonly PlacedBox[]): DOMRectReadOnly {
  const left = Math.min(...boxes.map(({ x }) => x));
  const top = Math.min(...boxes.map(({ y }) => y));
  const right = Math.max(...boxes.map(({ x, width }) => x + width));
  const bottom = Math.max(...boxes.map(({ y, height }) => y + height));
  return new DOMRectReadOnly(left, top, right - left, bottom - top);
}

/** Aligns items with each other, and a single one with the page. What is locked or stands in the grid stays. */
export function aligned(project: CollageProject, ids: readonly string[], side: Side): CollageProject {
  const items = project.items
    .filter((item) => ids.includes(item.id) && !isLocked(project, item) && !isTiled(item) && !isTile(item))
    .map((item) => ({ id: item.id, box: itemBox(project, item) }));
  const space =
    items.length > 1
      ? around(items.map(({ box }) => box))
      : new DOMRectReadOnly(0, 0, project.width, project.height);
  return items.reduce((next, { id, box }) => {
    const [dx, dy] = DISTANCES[side](box, space);
    return dx || dy ? moveItems(next, [id], dx, dy) : next;
  }, project);
}
