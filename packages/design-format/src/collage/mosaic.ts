import { area, clip, contours, type Coverage, type Dot, type Edges } from './contours.ts';
import { mosaicCells, type Cell, type MosaicGrid } from './mosaic-cells.ts';

/** What the photos of a mosaic fill: a shape, drawn in a box of 100 by 100, or words. */
export type MosaicOutline =
  | { kind: 'shape'; path: string; evenOdd?: boolean; name?: string }
  | {
      kind: 'text';
      text: string;
      font: string;
      weight: number;
      italic?: boolean;
      lineHeight?: number;
      /** In thousandths of the letters' size. */
      letterSpacing?: number;
    };

export interface MosaicSpec extends MosaicGrid {
  outline: MosaicOutline;
  /** The space between neighbours, in page pixels. */
  gap: number;
}

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The part of the outline that lies in one cell, as path data in page pixels; it may have holes. */
export interface MosaicTile {
  d: string;
  /** Even and odd tiles lie side by side as on a chessboard. */
  odd: boolean;
}

/** Draws the outline as large as a picture of this size. */
export type DrawOutline = (width: number, height: number) => Coverage;

/** The longer side of the picture that tiles are cut from, and of the one that says which cells are worth a photo. */
const CUT_SIDE = 900;
const TEST_SIDE = 240;
const LEAST_SHARE = 0.06;
const LEAST_PIECE = 0.5;
/** A letter is about this much of its height wide. */
const LETTER_WIDTH = 0.62;

const isCovered = (value: number): boolean => value > 0.5;

/** How much of a cell the outline covers, from 0 to 1. */
function cellShare(
  { width, height }: Pick<Box, 'width' | 'height'>,
  draw: DrawOutline,
): (cell: Cell) => number {
  const scale = TEST_SIDE / Math.max(width, height);
  const picture = draw(Math.max(8, Math.round(width * scale)), Math.max(8, Math.round(height * scale)));
  return ({ x, y, w, h }) => {
    const left = Math.floor(x * picture.width);
    const top = Math.floor(y * picture.height);
    const right = Math.min(picture.width, Math.max(left + 1, Math.ceil((x + w) * picture.width)));
    const bottom = Math.min(picture.height, Math.max(top + 1, Math.ceil((y + h) * picture.height)));
    let covered = 0;
    for (let row = top; row < bottom; row += 1)
      for (let col = left; col < right; col += 1)
        if (isCovered(picture.values[row * picture.width + col]!)) covered += 1;
    const all = (right - left) * (bottom - top);
    return all > 0 ? covered / all : 0;
  };
}

/** Which cells the outline covers enough for a photo. */
export function cellTest(box: Pick<Box, 'width' | 'height'>, draw: DrawOutline): (cell: Cell) => boolean {
  const shareOf = cellShare(box, draw);
  return (cell) => shareOf(cell) >= LEAST_SHARE;
}

/** Edges on the border of the box give up nothing for the gap. */
const edgesOf = ({ x, y, w, h }: Cell, width: number, height: number, half: number): Edges => ({
  left: x * width + (x > 1e-6 ? half : 0),
  top: y * height + (y > 1e-6 ? half : 0),
  right: (x + w) * width - (x + w < 1 - 1e-6 ? half : 0),
  bottom: (y + h) * height - (y + h < 1 - 1e-6 ? half : 0),
});

/** What the cell shows of the outline. Where the gap would leave nothing of it, it is narrower there. */
function piecesIn(loops: readonly (readonly Dot[])[], edges: (half: number) => Edges, half: number) {
  for (const gap of [half, half / 2, half / 4, half / 8, 0]) {
    const rectangle = edges(gap);
    if (rectangle.right - rectangle.left < 1 || rectangle.bottom - rectangle.top < 1) continue;
    const pieces = clip(loops, rectangle).filter((piece) => piece.length > 2 && area(piece) > LEAST_PIECE);
    if (pieces.length) return pieces;
  }
  return [];
}

const round = (value: number): number => Math.round(value * 100) / 100;

/** Cuts the outline, as large as the box, into one tile for each cell that it covers enough. */
export function mosaicTiles(spec: MosaicSpec, box: Box, draw: DrawOutline): MosaicTile[] {
  const scale = CUT_SIDE / Math.max(box.width, box.height);
  const width = Math.max(16, Math.round(box.width * scale));
  const height = Math.max(16, Math.round(box.height * scale));
  // The outline runs through the middles of pixels; from here on, places are counted from their corners.
  const loops = contours(draw(width, height)).map((loop) => loop.map(([x, y]): Dot => [x + 0.5, y + 0.5]));
  const isWorth = cellTest(box, draw);
  const onPage = ([x, y]: Dot): string =>
    `${round(box.x + (x / width) * box.width)} ${round(box.y + (y / height) * box.height)}`;
  return mosaicCells(spec).flatMap((cell, index) => {
    if (!isWorth(cell)) return [];
    const edges = (half: number): Edges => edgesOf(cell, width, height, half);
    const pieces = piecesIn(loops, edges, (Math.max(0, spec.gap) / 2) * scale);
    if (!pieces.length) return [];
    const d = pieces.map((piece) => `M${piece.map(onPage).join('L')}Z`).join('');
    const place = Math.round(cell.x * spec.cols) + Math.round(cell.y * spec.rows);
    return { d, odd: (place + (spec.arrange === 'random' ? index : 0)) % 2 === 1 };
  });
}

/** The width of words in heights, as far as it can be told without their font. */
export function wordsAspect(text: string): number {
  const longest = Math.max(1, ...text.split('\n').map((line) => Array.from(line.trim()).length));
  return Math.max(1, longest * LETTER_WIDTH);
}

/** Where a new mosaic stands: in the middle of the page. */
export function mosaicBox(
  outline: MosaicOutline,
  page: { width: number; height: number },
  aspect = outline.kind === 'text' ? wordsAspect(outline.text) : 1,
): Box {
  const side = 0.7 * Math.min(page.width, page.height);
  const width = outline.kind === 'text' ? Math.min(0.86 * page.width, side * aspect) : side;
  const height = outline.kind === 'text' ? Math.min(side, width / aspect) : side;
  return { x: (page.width - width) / 2, y: (page.height - height) / 2, width, height };
}

/** Words next to a shape as large: their letters would be huge at its height. */
const WORDS_TO_SHAPE = 0.6;

/** Where a mosaic stands once it fills something else, about the same middle and no wider than `widest`. */
export function refilledBox(
  { x, y, width, height }: Box,
  was: MosaicOutline,
  now: MosaicOutline,
  widest: number,
  aspect = now.kind === 'text' ? wordsAspect(now.text) : 1,
): Box {
  const isShape = now.kind === 'shape';
  if (was.kind === now.kind && (isShape || (was.kind === 'text' && was.text === now.text)))
    return { x, y, width, height };
  const side = isShape ? Math.max(width, height) : height;
  const tall = was.kind === now.kind ? side : side * WORDS_TO_SHAPE;
  const wide = Math.min(tall * aspect, Math.max(width, widest));
  return {
    x: x + (width - wide) / 2,
    y: y + (height - wide / aspect) / 2,
    width: wide,
    height: wide / aspect,
  };
}

/** How many photos a mosaic would hold. */
export function photosIn(spec: MosaicSpec, box: Box, draw: DrawOutline): number {
  return mosaicCells(spec).filter(cellTest(box, draw)).length;
}
