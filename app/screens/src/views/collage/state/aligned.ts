import {
  isLocked,
  isTile,
  isTiled,
  itemBox,
  moveItems,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { boundsOf, middleOf, roundAll, type TurnedBox } from '../../../shared/studio/stage/turned-box.ts';
import type { Side } from './collage-types.ts';

/** A shorter way comes from rounding. */
const NO_WAY = 1e-6;

/** How far a box is from each side or middle of the space that it is aligned in. */
const DISTANCES: Readonly<Record<Side, (box: TurnedBox, space: TurnedBox) => [number, number]>> = {
  left: (box, space) => [space.x - box.x, 0],
  centre: (box, space) => [middleOf(space).x - middleOf(box).x, 0],
  right: (box, space) => [space.x + space.width - box.x - box.width, 0],
  top: (box, space) => [0, space.y - box.y],
  middle: (box, space) => [0, middleOf(space).y - middleOf(box).y],
  bottom: (box, space) => [0, space.y + space.height - box.y - box.height],
};

/**
 * Aligns items with each other, and a single one with the page; turned ones by what shows of them. What is locked or stands
 * in the grid stays.
 */
export function aligned(project: CollageProject, ids: readonly string[], side: Side): CollageProject {
  const items = project.items
    .filter((item) => ids.includes(item.id) && !isLocked(project, item) && !isTiled(item) && !isTile(item))
    .map((item) => ({ id: item.id, box: boundsOf(itemBox(project, item)) }));
  const page = { x: 0, y: 0, width: project.width, height: project.height, rotation: 0 };
  const space = items.length > 1 ? roundAll(items.map(({ box }) => box)) : page;
  return items.reduce((next, { id, box }) => {
    const [dx, dy] = DISTANCES[side](box, space);
    return Math.hypot(dx, dy) > NO_WAY ? moveItems(next, [id], dx, dy) : next;
  }, project);
}
