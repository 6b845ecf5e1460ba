import {
  firstEmpty,
  isFrame,
  isHidden,
  isLocked,
  isMosaic,
  isTile,
  itemOf,
  mediaInUse,
  setImage,
  tilesOf,
  type Cell,
  type CollageItem,
  type CollageMedia,
  type CollageProject,
  type FrameItem,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';

/** Photos that were put into frames, and how many found none. */
export interface PlacedPhotos {
  project: CollageProject;
  left: number;
}

/** The id that the collage knows a photo by: the same file may have come before. */
export const idIn = ({ media }: CollageProject, { id, ref }: CollageMedia): string =>
  media.find((known) => known.ref === ref && !known.isTexture)?.id ?? id;

/** The collage with these among its photos. */
export const withPhotos = (project: CollageProject, photos: readonly CollageMedia[]): CollageProject =>
  photos.reduce((next, photo) => {
    const id = idIn(next, photo);
    const isKnown = next.media.some((known) => known.id === id);
    return isKnown ? next : { ...next, media: [...next.media, photo] };
  }, project);

/** The photos that no page shows. */
export function sparePhotos(project: CollageProject): CollageMedia[] {
  const used = mediaInUse(project);
  return project.media.filter(({ id, isTexture }) => !isTexture && !used.has(id));
}

const mosaicBehind = (project: CollageProject, item?: CollageItem): CollageItem | undefined =>
  isTile(item) ? itemOf(project, item.tile.of) : item;

/** How much of a cell a mosaic's outline shows, from 0 to 1. */
export type Shown = (mosaic: MosaicItem) => (cell: Cell) => number;

/** Parts count as equally large where they differ by less than this share of the largest. */
const ONE_SIZE = 0.25;

/** The empty parts of a mosaic: first those that show most, which are whole letters and not their edges. */
export function emptyParts(project: CollageProject, mosaic: MosaicItem, shown: Shown): FrameItem[] {
  const open = tilesOf(project, mosaic.id).filter((tile) => !tile.image && !isHidden(project, tile));
  const shareOf = shown(mosaic);
  const sizes = new Map(open.map(({ id, tile }) => [id, tile.w * tile.h * shareOf(tile)]));
  const step = Math.max(...sizes.values()) * ONE_SIZE;
  const rank = ({ id }: FrameItem): number => (step ? Math.ceil(sizes.get(id)! / step) : 0);
  return open.toSorted((one, other) => rank(other) - rank(one));
}

/** The empty frame that comes next as one reads; of a mosaic, the part that shows most. */
function nextEmpty(project: CollageProject, shown: Shown): FrameItem | undefined {
  const first = firstEmpty(project);
  const mosaic = mosaicBehind(project, first);
  return isMosaic(mosaic) ? emptyParts(project, mosaic, shown)[0] : first;
}

/** The frame for the next photo. Only the first one takes the place of a photo that is there. */
function nextFrame(project: CollageProject, { target, isFirst, shown = () => () => 1 }: Aim) {
  const aimed = target === undefined ? undefined : itemOf(project, target);
  if (!aimed) return nextEmpty(project, shown);
  if (isLocked(project, aimed)) return undefined;
  if (isFirst && isFrame(aimed)) return aimed;
  const mosaic = mosaicBehind(project, aimed);
  return isMosaic(mosaic) ? emptyParts(project, mosaic, shown)[0] : undefined;
}

/** What photos are meant for, and what of a mosaic's parts shows; without that they count as whole. */
interface Aim {
  target?: string | undefined;
  isFirst?: boolean;
  shown?: Shown;
}

/**
 * Puts photos where they are meant for: the first into the frame that is aimed at, more of them into the empty parts of its
 * mosaic. Without an aim they fill the empty frames as one reads them.
 */
export function placePhotos(
  project: CollageProject,
  photos: readonly CollageMedia[],
  { target, isFirst = true, shown }: Aim = {},
): PlacedPhotos {
  let next = withPhotos(project, photos);
  for (const [place, photo] of photos.entries()) {
    const frame = nextFrame(next, { target, isFirst: isFirst && place === 0, shown });
    if (!frame) return { project: next, left: photos.length - place };
    next = setImage(next, frame.id, idIn(next, photo));
  }
  return { project: next, left: 0 };
}

/** Said of photos that found no frame. */
export const leftWords = (left: number): string =>
  left ? `${left} ${left === 1 ? 'photo is' : 'photos are'} in Images, for any frame you like.` : '';
