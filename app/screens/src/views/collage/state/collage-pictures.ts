/*
 * Lists the refs of a collage's photos and swaps the file behind one of them. A swap gives the
 * photo a fresh id, so frames and image backgrounds that name the old id are pointed at the new
 * one, and then the media entry itself is exchanged at its old position in the list.
 */
import type { Size } from '@vantelle/design-format';
import {
  isFrame,
  mapPages,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { freshId } from '@vantelle/design-format/documents/fresh-id';
import type { ProjectPictures } from '../../../shared/studio/studio-parts.ts';

/** A collage that shows another photo wherever it shows this one, as large and at the same place. */
function showing(project: CollageProject, { id }: CollageMedia, media: string): CollageProject {
  return mapPages(project, (page) => {
    const { background } = page;
    return {
      ...page,
      items: page.items.map((item) =>
        isFrame(item) && item.image?.media === id ? { ...item, image: { ...item.image, media } } : item,
      ),
      ...(background?.kind === 'image' &&
        background.media === id && { background: { ...background, media } }),
    };
  });
}

export const COLLAGE_PICTURES: ProjectPictures = {
  paths: ({ media }: CollageProject) => media.map(({ ref }) => ref),
  replace(project: CollageProject, path: string, file: { ref: string } & Size) {
    // Whoever draws photos knows them by their ids.
    const next = (photo: CollageMedia): CollageMedia => ({ ...photo, ...file, id: freshId('photo') });
    // Several photos can share one ref: each gets its own id, and each swap builds on the collage
    // the last one left. Without a match the same project object comes back.
    return project.media
      .filter(({ ref }) => ref === path)
      .reduce((before, photo) => {
        const now = next(photo);
        const shown = showing(before, photo, now.id);
        return { ...shown, media: shown.media.map((one) => (one.id === photo.id ? now : one)) };
      }, project);
  },
};
