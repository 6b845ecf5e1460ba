export { DrawingCatalogue, type Art } from './drawing-catalogue.ts';
export { DrawingTile } from './drawing-tile.component.ts';
export { Drawings, type Narrowed } from './drawings.component.ts';
export type { Piece } from './piece.ts';
export { Pieces } from './pieces.ts';
