import type { StyleId } from '../looks.table.ts';
import type { PixelBuffer } from '../pixels.ts';
import { colourLine } from './colour-line.ts';
import { comic } from './comic.ts';
import { modernComic } from './comic-modern.ts';
import { dither } from './dither.ts';
import { engraving } from './engraving.ts';
import { flatDesign } from './flat.ts';
import { goldFoil, greenFoil, luxury, orangeFoil, pinkFoil, silverFoil } from './foils.ts';
import { iridescent } from './iridescent.ts';
import { lineArt } from './line-art.ts';
import { linocut } from './linocut.ts';
import { lowPoly } from './low-poly.ts';
import { marble } from './marble.ts';
import { metal } from './metal.ts';
import { paperCut } from './paper-cut.ts';
import { pixelArt } from './pixel-art.ts';
import { popArt } from './pop-art.ts';
import { risograph } from './risograph.ts';
import { scrapbook } from './scrapbook.ts';
import { scribble } from './scribble.ts';
import { singleLine } from './single-line.ts';
import { sketch } from './sketch.ts';

/** What each style does to the colours of a picture, in place. The same pixels always become the same. */
export const STYLE_RUNS: Readonly<Record<StyleId, (picture: PixelBuffer) => void>> = {
  comic,
  'comic-modern': modernComic,
  'pop-art': popArt,
  flat: flatDesign,
  'paper-cut': paperCut,
  scrapbook,
  'line-art': lineArt,
  'single-line': singleLine,
  'colour-line': colourLine,
  sketch,
  scribble,
  engraving,
  risograph,
  linocut,
  dither,
  pixel: pixelArt,
  'low-poly': lowPoly,
  metal,
  iridescent,
  marble,
  luxury,
  'foil-gold': goldFoil,
  'foil-orange': orangeFoil,
  'foil-pink': pinkFoil,
  'foil-silver': silverFoil,
  'foil-green': greenFoil,
};
