export * from './collage-film.ts';
export { drawBackground } from './draw-background.ts';
export { fillMosaicOutline } from './draw-mosaic.ts';
export { drawCollage } from './draw.ts';
export * from './engine-types.ts';
export { createCollageEngine } from './engine.ts';
export { MOST_PICTURE_PIXELS, pictureSize, renderCollage } from './render.ts';
