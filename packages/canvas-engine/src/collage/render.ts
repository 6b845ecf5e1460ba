import { mediaInUse, type CollageProject } from '@vantelle/design-format/collage/index';
import { drawCollage } from './draw.ts';
import type { CollageDrawOptions } from './engine-types.ts';
import { WholePhotos } from './whole-photos.ts';

/** Where the files of a collage are. */
export interface CollageAddresses {
  family(font: string): string;
  urlOf(media: string): string | undefined;
}

/** The size of a collage's picture, `scale` pixels to a collage pixel. */
export const pictureSize = ({ width, height }: CollageProject, scale: number) => ({
  width: Math.max(1, Math.round(width * scale)),
  height: Math.max(1, Math.round(height * scale)),
});

/** Draws the page that shows from its original photos. Those that are gone leave their frames empty. */
export async function renderCollage(
  project: CollageProject,
  scale: number,
  { family, urlOf }: CollageAddresses,
  options?: CollageDrawOptions,
): Promise<HTMLCanvasElement> {
  const canvas = Object.assign(document.createElement('canvas'), pictureSize(project, scale));
  const g = canvas.getContext('2d', { willReadFrequently: true });
  if (!g) throw new Error('This computer can’t draw a picture that large. Choose a smaller size.');
  const used = mediaInUse({ ...project, pages: undefined });
  const photos = new WholePhotos();
  try {
    await photos.open(
      project.media.filter(({ id }) => used.has(id)),
      urlOf,
    );
    drawCollage(g, project, { family, picture: photos.asked }, options);
    await photos.readAll();
    drawCollage(g, project, { family, picture: photos.read }, options);
  } finally {
    photos.close();
  }
  return canvas;
}
