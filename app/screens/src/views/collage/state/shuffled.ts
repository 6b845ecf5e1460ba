import {
  isMosaic,
  itemOf,
  tilesOf,
  type CollageItem,
  type CollageProject,
  type FramePhoto,
} from '@vantelle/design-format/collage/index';
import { patchItem } from './item-patch.ts';

const MOST_SEEDS = 1_000_000;

/** The same things in another order. */
function mixed<Thing>(things: readonly Thing[]): Thing[] {
  const next = [...things];
  for (let last = next.length - 1; last > 0; last -= 1) {
    const other = Math.floor(Math.random() * (last + 1));
    [next[last], next[other]] = [next[other]!, next[last]!];
  }
  return next;
}

/** Deals the photos of a mosaic anew among the parts that show one. */
function dealtAnew(project: CollageProject, id: string): CollageProject {
  const filled = tilesOf(project, id).filter(({ image, hidden }) => image && !hidden);
  const photos = mixed(filled.map(({ image }) => image!));
  const given = new Map<CollageItem, FramePhoto>(filled.map((tile, place) => [tile, photos[place]!]));
  if (filled.length < 2) return project;
  const items = project.items.map((item) => {
    const image = given.get(item);
    return image ? ({ ...item, image: { ...image, zoom: 1, panX: 0, panY: 0 } } as CollageItem) : item;
  });
  return { ...project, items };
}

/** Lays a random mosaic anew, or deals the photos of a grid anew. */
export function shuffled(project: CollageProject, id: string): CollageProject {
  const mosaic = itemOf(project, id);
  if (!isMosaic(mosaic)) return project;
  if (mosaic.arrange !== 'random') return dealtAnew(project, id);
  return patchItem(project, id, { seed: 1 + Math.floor(Math.random() * MOST_SEEDS) });
}
