import { isMosaic, isTile, itemOf, tilesOf } from './items.ts';
import type { CollageItem, CollageProject } from './project-types.ts';

export type StackTo = 'front' | 'back' | 'forward' | 'backward';

/** The project with its items in another order, each mosaic with its tiles behind it; the same one for the same order. */
function restacked(project: CollageProject, order: readonly CollageItem[]): CollageProject {
  const items = order
    .filter((item) => !isTile(item))
    .flatMap((item): CollageItem[] => (isMosaic(item) ? [item, ...tilesOf(project, item.id)] : [item]));
  return items.every((item, place) => item === project.items[place]) ? project : { ...project, items };
}

/** Lets each chosen item change places with the next one, unless that is chosen, too. */
function stepped(items: readonly CollageItem[], isChosen: (item?: CollageItem) => boolean): CollageItem[] {
  const next = [...items];
  for (let place = next.length - 2; place >= 0; place -= 1)
    if (isChosen(next[place]) && !isChosen(next[place + 1]))
      next.splice(place, 2, next[place + 1]!, next[place]!);
  return next;
}

/** Moves items to the front or the back of the stack, or past one neighbour. Tiles go with their mosaic. */
export function reorder(project: CollageProject, ids: readonly string[], to: StackTo): CollageProject {
  const items = project.items.filter((item) => !isTile(item));
  const owners = ids.map((id) => {
    const item = itemOf(project, id);
    return isTile(item) ? item.tile.of : id;
  });
  const isChosen = (item?: CollageItem): boolean => item !== undefined && owners.includes(item.id);
  const chosen = items.filter(isChosen);
  const others = items.filter((item) => !isChosen(item));
  const orders: Record<StackTo, () => CollageItem[]> = {
    front: () => [...others, ...chosen],
    back: () => [...chosen, ...others],
    forward: () => stepped(items, isChosen),
    backward: () => stepped(items.toReversed(), isChosen).toReversed(),
  };
  return restacked(project, orders[to]());
}

/** Puts an item at a place of the list that the others make; a mosaic takes its tiles along. */
export function moveToIndex(project: CollageProject, id: string, index: number): CollageProject {
  const item = itemOf(project, id);
  if (!item || isTile(item)) return project;
  const others = project.items.filter((one) => one !== item);
  return restacked(project, [...others.slice(0, index), item, ...others.slice(index)]);
}

/** Dissolves the groups of these items. */
export function ungroupItems(project: CollageProject, ids: readonly string[]): CollageProject {
  const groups = new Set(
    ids.map((id) => itemOf(project, id)?.groupId).filter((group) => group !== undefined),
  );
  if (!groups.size) return project;
  const items = project.items.map((item) => {
    const { groupId, ...alone } = item;
    return groupId !== undefined && groups.has(groupId) ? (alone as CollageItem) : item;
  });
  return { ...project, items };
}
