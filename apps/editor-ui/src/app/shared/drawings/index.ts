export { DrawingCatalogue, type Art } from './drawing-catalogue.ts';
export { DrawingTile } from './drawing-tile.component.ts';
export { Drawings, type Narrowed } from './drawings.component.ts';
export { Pieces, type Piece } from './pieces.ts';
