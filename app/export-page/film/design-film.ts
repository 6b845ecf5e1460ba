import { setControlIconBase } from '@vantelle/canvas-engine';
import { filmOf } from '@vantelle/canvas-engine/player/film';
import { Player } from '@vantelle/canvas-engine/player/player';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import { registerFonts } from '../document-fonts.ts';
import { withFilters } from '../filtered-pictures.ts';
import type { Film, FilmKind, FilmRequest } from './film-kind.ts';
import { designMusic } from './music.ts';
import { surface } from './surface.ts';

/** Animations may draw a photo a little larger than it rests on its page. */
const GROWTH = 1.25;

async function open({ doc, wholeSong, width, height }: FilmRequest): Promise<Film> {
  setControlIconBase(doc.controlIconBase);
  await registerFonts(doc.fontUrls);
  const canvas = new StaticCanvas(surface(), { width, height, enableRetinaScaling: false });
  canvas.setViewportTransform([width / doc.width, 0, 0, height / doc.height, 0, 0]);
  const player = new Player(canvas, filmOf(doc, { wholeSong }));
  return {
    async draw(seconds) {
      await withFilters(GROWTH, async () => player.prepare(seconds));
      await player.step(seconds);
      return canvas.getElement();
    },
    close() {
      player.end();
      return canvas.dispose();
    },
  };
}

/** A design's pages one after the other, as they play, with its music. */
export const designFilm: FilmKind = {
  open,
  sound: async ({ music }) => (music?.url ? designMusic(music) : null),
};
