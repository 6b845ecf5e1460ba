// The model of collages: records, tables and plain arithmetic for the window, the export pages and the host.
export { clamp } from '../video/maths.ts';
export * from './frame-look.ts';
export * from './frame-place.ts';
export * from './items.ts';
export { MOSAIC_MAX, MOSAIC_MIN, mosaicCells, seededRandom, type Cell } from './mosaic-cells.ts';
export type { MosaicOutline } from './mosaic.ts';
export * from './pages.ts';
export * from './photo-place.ts';
export * from './project-types.ts';
export * from './project.ts';
export { isBox, isCell, isOutline } from './read-items.ts';
export { contentOf, DEFAULT_MOTION, PAGE_KEYS, readMotion } from './read-pages.ts';
export * from './values.ts';
