import {
  firstEmpty,
  framesOf,
  isFrame,
  isHidden,
  isLocked,
  isMosaic,
  isTile,
  itemOf,
  readingOrder,
  setImage,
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

/** The photos that no frame of this page has. */
export function sparePhotos(project: CollageProject): CollageMedia[] {
  const used = new Set(framesOf(project).map(({ image }) => image?.media));
  return project.media.filter(({ id, isTexture }) => !isTexture && !used.has(id));
}

const mosaicBehind = (project: CollageProject, item?: CollageItem): CollageItem | undefined =>
  isTile(item) ? itemOf(project, item.tile.of) : item;

/** The first part of a mosaic, as one reads, that has no photo. */
const nextPart = (project: CollageProject, mosaic: MosaicItem): FrameItem | undefined =>
  readingOrder(project).find(
    (frame) => frame.tile?.of === mosaic.id && !frame.image && !isHidden(project, frame),
  );

/** The frame for the next photo. Only the first one takes the place of a photo that is there. */
function nextFrame(project: CollageProject, { target, isFirst }: Aim): FrameItem | undefined {
  const aimed = target === undefined ? undefined : itemOf(project, target);
  if (!aimed) return firstEmpty(project);
  if (isLocked(project, aimed)) return undefined;
  if (isFirst && isFrame(aimed)) return aimed;
  const mosaic = mosaicBehind(project, aimed);
  return isMosaic(mosaic) ? nextPart(project, mosaic) : undefined;
}

/** What photos are meant for. */
interface Aim {
  target?: string | undefined;
  isFirst?: boolean;
}

/**
 * Puts photos where they are meant for: the first into the frame that is aimed at, more of them into the empty parts of its
 * mosaic. Without an aim they fill the empty frames as one reads them.
 */
export function placePhotos(
  project: CollageProject,
  photos: readonly CollageMedia[],
  { target, isFirst = true }: Aim = {},
): PlacedPhotos {
  let next = withPhotos(project, photos);
  for (const [place, photo] of photos.entries()) {
    const frame = nextFrame(next, { target, isFirst: isFirst && place === 0 });
    if (!frame) return { project: next, left: photos.length - place };
    next = setImage(next, frame.id, idIn(next, photo));
  }
  return { project: next, left: 0 };
}

/** Said of photos that found no frame. */
export const leftWords = (left: number): string =>
  left ? `${left} ${left === 1 ? 'photo is' : 'photos are'} in Images, for any frame you like.` : '';
