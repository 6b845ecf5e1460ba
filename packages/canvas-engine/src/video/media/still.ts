import type { OpenPictureFile } from './open-picture.ts';
import { openPhoto, readWhole } from './photo-file.ts';

/** Opens a photo or drawing as a bitmap of the size that is needed: originals take longer to draw in every frame. */
export const openStill: OpenPictureFile = async (url, pixels) => {
  const source = await readWhole(await openPhoto(url), pixels);
  const { width, height } = source;
  return { at: async () => ({ source, width, height }), close: () => source.close() };
};
