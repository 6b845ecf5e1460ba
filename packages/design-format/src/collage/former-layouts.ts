import { isSame } from '../project-history.ts';
import { stayingItems } from './apply-layout.ts';
import { restyledFrames, styleOf } from './apply-style.ts';
import { isFrame } from './items.ts';
import { lookOf, wearing } from './page-look.ts';
import { refitted } from './photo-place.ts';
import type { CollageItem, CollageProject, FormerLayout, FramePhoto } from './project-types.ts';

/** How many layouts a page remembers. */
const MOST = 20;

/** The page after another layout took the place of its own, which it remembers with all that this changed. */
export function withFormer(next: CollageProject, before: CollageProject): CollageProject {
  if (!before.layout || next === before) return next;
  const look = lookOf(before);
  const worn = isSame(look, lookOf(next)) ? {} : { look };
  const former: FormerLayout = {
    layout: before.layout,
    items: before.items.filter((item) => !next.items.includes(item)),
    style: styleOf(before),
    ...worn,
  };
  const others = (before.formerly ?? []).filter(
    ({ layout }) => layout.id !== next.layout?.id && layout.id !== former.layout.id,
  );
  return { ...next, formerly: [...others.map((one) => ({ ...worn, ...one })), former].slice(-MOST) };
}

/** A photo as it lay in its frame, with what was done to it since. */
const backInPlace = (photo: FramePhoto, { zoom, panX, panY }: FramePhoto): FramePhoto => ({
  ...photo,
  zoom,
  panX,
  panY,
});

/**
 * The page in a layout that it has left, as it was there. Photos that came since take the places of those that went; what no
 * layout changes stays.
 */
export function inFormer(project: CollageProject, former: FormerLayout): CollageProject {
  const { items, layout, style, look } = former;
  const staying = stayingItems(project).filter((item) => !(item.kind === 'text' && item.fromTemplate));
  const shown = project.items.flatMap((item) =>
    isFrame(item) && item.image && !staying.includes(item) ? [item.image] : [],
  );
  const known = new Set(items.flatMap((item) => (isFrame(item) && item.image ? item.image.media : [])));
  const fresh = shown.filter(({ media }) => !known.has(media)).map(refitted);
  const photoOf = (was: FramePhoto | undefined): FramePhoto | undefined => {
    const now = shown.find(({ media }) => media === was?.media);
    if (was && now) return backInPlace(now, was);
    return fresh.shift() ?? (project.media.some(({ id }) => id === was?.media) ? was : undefined);
  };
  const back = items.flatMap((item): CollageItem[] => {
    if (isFrame(item)) {
      const { image, ...frame } = item;
      const photo = photoOf(image);
      return [photo ? { ...frame, image: photo } : frame];
    }
    const now = staying.find(({ id }) => id === item.id);
    if (item.kind !== 'text' || item.fromTemplate) return [item];
    return now?.kind === 'text' ? [{ ...item, text: now.text }] : [];
  });
  const others = staying.filter(({ id }) => !back.some((item) => item.id === id));
  const worn = look ? wearing(project, look) : project;
  return restyledFrames({ ...worn, layout, items: [...back, ...others] }, style);
}
