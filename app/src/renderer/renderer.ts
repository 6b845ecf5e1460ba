// The export page: hidden windows load it, draw a design's pages and take them out as pictures and vectors.
import { renderDesign } from './draw-page.ts';
import { picture, thumbnail } from './page-pictures.ts';

/** What the host may call, by name. */
const operations = { renderDesign, thumbnail, picture };

Object.assign(window, operations);
