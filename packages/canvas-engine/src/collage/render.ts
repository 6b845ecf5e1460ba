import { mediaInUse, type CollageProject } from '@vantelle/design-format/collage/index';
import { drawCollage } from './draw.ts';
import type { CollageDrawOptions } from './engine-types.ts';
import { WholePhotos } from './whole-photos.ts';

/** Where the files of a collage are. */
export interface CollageAddresses {
  family(font: string): string;
  urlOf(media: string): string | undefined;
}

/** The size of a page's picture, or of a part of it, with `scale` pixels to a collage pixel. */
export const pictureSize = ({ width, height }: { width: number; height: number }, scale: number) => ({
  width: Math.max(1, Math.round(width * scale)),
  height: Math.max(1, Math.round(height * scale)),
});

/** The largest surface that browsers have. A larger one stays empty, and nothing tells. */
export const MOST_PICTURE_PIXELS = 2 ** 28;

function surface(size: { width: number; height: number }): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), size);
  const isPossible = size.width * size.height <= MOST_PICTURE_PIXELS;
  const g = isPossible ? canvas.getContext('2d', { willReadFrequently: true }) : null;
  if (!g) throw new Error('This computer can’t make a picture that large. Choose a smaller size.');
  return g;
}

/** Draws the page that shows from its original photos. Those that are gone leave their frames empty. */
export async function renderCollage(
  project: CollageProject,
  scale: number,
  { family, urlOf }: CollageAddresses,
  options: CollageDrawOptions = {},
): Promise<HTMLCanvasElement> {
  const g = surface(pictureSize(options.area ?? project, scale));
  const used = mediaInUse({ ...project, pages: undefined });
  const photos = new WholePhotos();
  try {
    const media = project.media.filter(({ id }) => used.has(id));
    await photos.measure(media, urlOf);
    drawCollage(g, project, { family, picture: photos.asked }, options);
    await photos.readAll();
    drawCollage(g, project, { family, picture: photos.read }, options);
  } finally {
    photos.close();
  }
  return g.canvas;
}
