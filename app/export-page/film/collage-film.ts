/*
 * Turns a collage into a film, or into a single cover picture. Both ways start with the same
 * reading step, which registers the fonts before anything is drawn and derives the scale from the
 * requested width alone. An open film then draws any moment into one canvas that it keeps.
 */
import { CollageFilm, renderCollage } from '@vantelle/canvas-engine/collage/index';
import { pageProjects, readCollage } from '@vantelle/design-format/collage/index';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import { TICKS_PER_SECOND } from '@vantelle/design-format/video/index';
import { registerFonts } from '../document-fonts.ts';
import { addressIn, collageOn } from '../page-collage.ts';
import type { FilmKind, FilmRequest } from './film-kind.ts';
import { surface } from './surface.ts';

async function read({ doc, width }: FilmRequest) {
  // One page at a time, so a family that an earlier page registered from the same address isn't
  // loaded again.
  for (const page of doc.pages) await registerFonts(collageOn(page)?.fontUrls ?? {});
  const collage = readCollage(doc.collage);
  const files = { family: fontFamily, urlOf: addressIn(collage) };
  return { collage, files, scale: width / collage.width };
}

/** A collage's pages one after the other, with their things coming in. */
export const collageFilm: FilmKind = {
  async open(request) {
    const { collage, files, scale } = await read(request);
    const film = new CollageFilm(collage, { id: request.doc.id, scale, ...files });
    const canvas = surface(request);
    return {
      async draw(seconds) {
        // The same canvas comes back each time, so a frame has to be used before the next one is
        // drawn.
        await film.draw(canvas.getContext('2d')!, Math.round(seconds * TICKS_PER_SECOND));
        return canvas;
      },
      close: () => {},
    };
  },
  /** Its first page as it stands whole: in the film that comes in bit by bit. */
  async cover(request) {
    const { collage, files, scale } = await read(request);
    return renderCollage(pageProjects(collage)[0]![1], scale, files);
  },
  sound: async () => null,
};
