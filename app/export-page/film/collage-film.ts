import { CollageFilm } from '@vantelle/canvas-engine/collage/index';
import { readCollage } from '@vantelle/design-format/collage/index';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import { TICKS_PER_SECOND } from '@vantelle/design-format/video/index';
import { registerFonts } from '../document-fonts.ts';
import { addressIn, collageOn } from '../page-collage.ts';
import type { FilmKind } from './film-kind.ts';
import { surface } from './surface.ts';

/** A collage's pages one after the other, with their things coming in. */
export const collageFilm: FilmKind = {
  async open({ doc, width, height }) {
    for (const page of doc.pages) await registerFonts(collageOn(page)?.fontUrls ?? {});
    const collage = readCollage(doc.collage);
    const files = { family: fontFamily, urlOf: addressIn(collage) };
    const film = new CollageFilm(collage, { id: doc.id, scale: width / collage.width, ...files });
    const canvas = surface({ width, height });
    return {
      async draw(seconds) {
        await film.draw(canvas.getContext('2d')!, Math.round(seconds * TICKS_PER_SECOND));
        return canvas;
      },
      close: () => {},
    };
  },
  sound: async () => null,
};
