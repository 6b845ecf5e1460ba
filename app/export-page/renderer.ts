// The export page: hidden windows load it, draw a design's pages and take them out as pictures and vectors.
import { setStylePainter } from '@vantelle/canvas-engine/filters/styled-looks';
import { paintStyle } from '@vantelle/canvas-engine/styles/paint-style';
import { renderDesign } from './draw-page.ts';
import { drawFile } from './drawn-file.ts';
import { findVideoCodec } from './film/encoder.ts';
import { filmCover, filmStretch, openFilm } from './film/film.ts';
import { videoProjectFrame } from './film/project-film.ts';
import { openSound, soundPart } from './film/sound.ts';
import { forgetPages, keepPage, listingPhoto } from './listing/listing-photos.ts';
import { mockupPicture } from './listing/mockup-picture.ts';
import { picture, thumbnail } from './page-pictures.ts';
import { rasterize, rasterizeMarked } from './rasterize.ts';
import { loadFonts, showSheets } from './sheets.ts';
import { prepareOutlines } from './svg/text-outlines.ts';
import { pageSvg, toSVG } from './svg/to-svg.ts';
import { toCutSvg, toDxfLines, toEps } from './vector/vector-pages.ts';

// Nobody waits here for anything but the whole page.
setStylePainter(paintStyle);

/** What the host may call, by name. Each takes one record at most, and its types hold on both sides. */
const operations = {
  renderDesign,
  thumbnail,
  picture,
  rasterize,
  rasterizeMarked,
  drawFile,
  toSVG,
  pageSvg,
  toEps,
  toCutSvg,
  toDxfLines,
  prepareOutlines,
  showSheets,
  loadFonts,
  findVideoCodec,
  keepPage,
  forgetPages,
  listingPhoto,
  mockupPicture,
  openFilm,
  filmCover,
  filmStretch,
  openSound,
  soundPart,
  videoProjectFrame,
};

export type ExportPageOperations = typeof operations;

/** A page that has these operations, wherever it is: the compiler checks each call. */
export interface DrawingPage {
  call<Name extends keyof ExportPageOperations>(
    name: Name,
    ...request: Parameters<ExportPageOperations[Name]>
  ): Promise<Awaited<ReturnType<ExportPageOperations[Name]>>>;
}

Object.assign(window, operations);
