import {
  addMosaic,
  isFrame,
  isTile,
  itemBox,
  itemOf,
  setImage,
  syncMosaic,
  tilesOf,
  type CollageItem,
  type CollageProject,
  type MosaicArrangement,
  type MosaicOutline,
} from '@vantelle/design-format/collage/index';
import type { Divider } from './mosaic-division.ts';

export interface MosaicOptions {
  box?: { x: number; y: number; width: number; height: number };
  arrange?: MosaicArrangement;
  rows?: number;
  cols?: number;
  gap?: number;
}

/** Puts items where another one stands in the stack. A mosaic's parts go with it. */
export function inPlaceOf(
  project: CollageProject,
  old: CollageItem,
  items: readonly CollageItem[],
): CollageProject {
  const others = project.items.filter(
    (item) => !items.includes(item) && !(isTile(item) && item.tile.of === old.id),
  );
  return { ...project, items: others.flatMap((item) => (item === old ? items : [item])) };
}

/** Makes a mosaic of an item, in its box and its place, with its photo in the first part. */
export function mosaicInPlaceOf(
  project: CollageProject,
  item: CollageItem,
  { outline, arrange }: { outline: MosaicOutline; arrange: MosaicArrangement },
  { inside, newId }: Divider,
): { project: CollageProject; id: string } {
  const { project: added, id } = addMosaic(project, outline, newId, { box: itemBox(project, item), arrange });
  const mosaic = itemOf(added, id)!;
  const placed = inPlaceOf(added, item, [mosaic]);
  const divided = mosaic.kind === 'mosaic' ? syncMosaic(placed, id, inside(mosaic), newId) : placed;
  const [first] = tilesOf(divided, id);
  const photo = isFrame(item) ? item.image?.media : undefined;
  return { project: first && photo ? setImage(divided, first.id, photo) : divided, id };
}
