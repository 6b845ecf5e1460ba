import {
  frameBox,
  isFrame,
  isMosaic,
  isTile,
  isTiled,
  ownItem,
  shifted,
  type CollageItem,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { idIn, withPhotos } from './photo-places.ts';

/** Items that can be pasted into any collage, with their photos. */
export interface CopiedItems {
  items: readonly CollageItem[];
  media: readonly CollageMedia[];
}

/** A part of a mosaic that leaves it is a frame of its own where it stands. */
function alone(project: CollageProject, item: CollageItem): CollageItem {
  if (!isTile(item)) return item;
  const { tile: _tile, ...frame } = item;
  return { ...frame, box: frameBox(project, item) };
}

/** Copies items; a mosaic brings its parts. */
export function copiedItems(project: CollageProject, ids: readonly string[]): CopiedItems {
  const chosen = project.items.filter(({ id }) => ids.includes(id));
  const mosaics = new Set(chosen.filter(isMosaic).map(({ id }) => id));
  const isWithin = (item: CollageItem): boolean => isTile(item) && mosaics.has(item.tile.of);
  const items = [
    ...chosen.filter((item) => !isWithin(item)).map((item) => alone(project, item)),
    ...project.items.filter(isWithin),
  ];
  const used = new Set(items.map((item) => isFrame(item) && item.image?.media));
  return { items, media: project.media.filter(({ id }) => used.has(id)) };
}

export const shiftedCopies = (copied: CopiedItems, by: number): CopiedItems => ({
  ...copied,
  items: copied.items.map((item) => shifted(item, by)),
});

/** Gives copies ids of their own; what belonged together still does. */
function renamed(items: readonly CollageItem[], newId: () => string): CollageItem[] {
  const fresh = new Map<string, string>();
  const idFor = (old: string): string => {
    if (!fresh.has(old)) fresh.set(old, newId());
    return fresh.get(old)!;
  };
  return items.map((item) => ({
    ...ownItem(item),
    id: idFor(item.id),
    ...(item.groupId !== undefined && { groupId: idFor(item.groupId) }),
    ...(isTile(item) && { tile: { ...item.tile, of: idFor(item.tile.of) } }),
  }));
}

/** A frame of a grid stands free in another collage, where its cell would be there. */
function freed(project: CollageProject, item: CollageItem): CollageItem {
  if (!isTiled(item)) return item;
  const { cell: _cell, ...frame } = item;
  return { ...frame, box: frameBox(project, item) };
}

/** Puts copies in front of everything, moved by the offset. Answers those that can be chosen by themselves. */
export function pastedItems(
  project: CollageProject,
  copied: CopiedItems,
  offset: number,
  newId: () => string,
): { project: CollageProject; ids: string[] } {
  const next = withPhotos(project, copied.media);
  const known = new Map(copied.media.map((photo) => [photo.id, idIn(next, photo)]));
  const placed = copied.items.map((item): CollageItem => {
    const free = shifted(freed(project, item), offset);
    const media = isFrame(free) && free.image && known.get(free.image.media);
    return media ? ({ ...free, image: { ...free.image, media } } as CollageItem) : free;
  });
  const items = renamed(placed, newId);
  return {
    project: { ...next, items: [...next.items, ...items] },
    ids: items.filter((item) => !isTile(item)).map(({ id }) => id),
  };
}
