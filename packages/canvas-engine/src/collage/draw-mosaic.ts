import {
  mosaicCells,
  tilesOf,
  type FrameItem,
  type MosaicItem,
  type TileFrame,
} from '@vantelle/design-format/collage/index';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { fillOutline } from './mosaic-outline.ts';
import type { Context2D } from '../video/host.ts';
import { cutTo } from '../video/kit/cut-to.ts';
import { drawFrame } from './draw-frame.ts';
import type { CollageDrawHost } from './engine-types.ts';
import { drawApart, layerLike, type PageDrawing } from './page-drawing.ts';

/** Tiles without photos, as on a chessboard. */
const EMPTY_TILES = [EMPTY_FRAME, '#d9d6e3'];

/** Fills the shape or the words of a mosaic, as large as fit into an area, in the colour that is set. */
export const fillMosaicOutline = (
  g: Context2D,
  { outline }: Pick<MosaicItem, 'outline'>,
  width: number,
  height: number,
  host: Pick<CollageDrawHost, 'family'>,
): void =>
  fillOutline(
    g,
    outline.kind === 'text' ? { ...outline, font: host.family(outline.font) } : outline,
    width,
    height,
  );

/** Gives tiles that show nothing of their own the mosaic's colour, or one of two that take turns. */
function filledTiles(mosaic: MosaicItem): (tile: TileFrame) => FrameItem {
  const placeOf = ({ x, y }: { x: number; y: number }): string => `${x.toFixed(4)} ${y.toFixed(4)}`;
  const numbers = new Map(mosaicCells(mosaic).map((cell, index) => [placeOf(cell), index]));
  return (tile) => {
    if (tile.image || tile.fill) return tile;
    const place = Math.round(tile.tile.x * mosaic.cols) + Math.round(tile.tile.y * mosaic.rows);
    const turn = mosaic.arrange === 'random' ? (numbers.get(placeOf(tile.tile)) ?? 0) : 0;
    return { ...tile, fill: mosaic.fill ?? EMPTY_TILES[(place + turn) % 2] };
  };
}

/** Keeps of a layer what lies in the shape or the words. They are drawn apart: each line of words would cut the others. */
function cutToOutline(layer: Context2D, { host }: PageDrawing, mosaic: MosaicItem): void {
  const mask = layerLike(layer, layer.canvas.width, layer.canvas.height);
  mask.setTransform(layer.getTransform());
  mask.translate(mosaic.x, mosaic.y);
  fillMosaicOutline(mask, mosaic, mosaic.width, mosaic.height, host);
  cutTo(layer, mask);
}

/** Draws the tiles of a mosaic, cut to its shape or words. */
export function drawMosaic(g: Context2D, page: PageDrawing, mosaic: MosaicItem): void {
  const tiles = tilesOf(page.project, mosaic.id).filter(
    ({ id, hidden }) => !hidden && !page.options.skip?.has(id),
  );
  const draw = (layer: Context2D): void => {
    for (const tile of tiles.map(filledTiles(mosaic))) drawFrame(layer, page, tile);
    cutToOutline(layer, page, mosaic);
  };
  drawApart(g, mosaic, draw, mosaic);
}
