export { drawBackground } from './draw-background.ts';
export { fillMosaicOutline } from './draw-mosaic.ts';
export { drawCollage } from './draw.ts';
export * from './engine-types.ts';
export { createCollageEngine } from './engine.ts';
export { pictureSize, renderCollage } from './render.ts';
