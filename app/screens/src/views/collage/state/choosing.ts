import type { CollageItem, CollageProject } from '@vantelle/design-format/collage/index';

/** These items with all that belong to their groups, from the back to the front. */
export function withGroups(items: readonly CollageItem[], ids: readonly string[]): string[] {
  const groups = new Set(items.flatMap(({ id, groupId }) => (groupId && ids.includes(id) ? groupId : [])));
  return items
    .filter(({ id, groupId }) => ids.includes(id) || (groupId !== undefined && groups.has(groupId)))
    .map(({ id }) => id);
}

/** The choice after these were chosen as well; where all of them were, they leave it. */
export function alsoChosen(
  items: readonly CollageItem[],
  chosen: readonly string[],
  ids: readonly string[],
): string[] {
  const isLess = ids.every((id) => chosen.includes(id));
  return items.map(({ id }) => id).filter((id) => (ids.includes(id) ? !isLess : chosen.includes(id)));
}

/** What stays chosen when the page changes: what is still there. */
export function stillThere(project: CollageProject | null, chosen: readonly string[]): readonly string[] {
  const left = chosen.filter((id) => project?.items.some((item) => item.id === id));
  return left.length === chosen.length ? chosen : left;
}

/** Whether these items are one group already. */
export const isOneGroup = ([first, ...others]: readonly CollageItem[]): boolean =>
  first?.groupId !== undefined && others.every(({ groupId }) => groupId === first.groupId);
