import { isSame, withFields } from '@vantelle/design-format';
import {
  itemOf,
  replaceItem,
  type CollageItem,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import type { ItemPatch, PatchFor } from './collage-types.ts';

const patched = (item: CollageItem, patch: ItemPatch): CollageItem => {
  const next = withFields(item, patch);
  return isSame(item, next) ? item : next;
};

/** The collage with some fields of an item changed; the same one when they say nothing new. */
export const patchItem = (project: CollageProject, id: string, patch: ItemPatch): CollageProject =>
  replaceItem(project, id, (item) => patched(item, patch));

/** The same for several items, each with a patch of its own; null leaves one alone. */
export const patchItems = (
  project: CollageProject,
  ids: readonly string[],
  patchFor: PatchFor,
): CollageProject =>
  ids.reduce((next, id) => {
    const item = itemOf(next, id);
    const patch = item && patchFor(item);
    return patch ? patchItem(next, id, patch) : next;
  }, project);
