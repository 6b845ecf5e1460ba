import type { Size } from '../print/print.ts';
import type { Cell } from './mosaic-cells.ts';

/** A box in the middle of its place: shares of the page, and its size in shares of the page's shorter side. */
export interface FreeBox {
  cx: number;
  cy: number;
  w: number;
  h: number;
  rotation: number;
}

export interface FrameForm {
  shape?: 'rect' | 'rounded' | 'square' | 'circle' | 'oval' | 'polaroid' | 'path';
  /** For the shape "path": its outline, drawn in a box of 100 by 100. */
  path?: string;
  /** The outline has holes. */
  evenOdd?: true;
  shapeName?: string;
  /** The frame's own corners, for a short side of 1080. */
  radius?: number;
}

/** One frame of a layout: a part of the page within its margin, or a box of its own that may lie over others. */
export type LayoutFrame = FrameForm & ({ cell: Cell } | { free: FreeBox });

export interface CollageLayout {
  id: string;
  name: string;
  group: string;
  frames: readonly LayoutFrame[];
  /** The shapes of pages that it was made for; any, when left out. */
  ratios?: readonly string[];
}

/** Weights side by side ("h") or under each other ("v"); a pair divides its part again. */
export interface Split {
  dir: 'h' | 'v';
  parts: readonly (number | readonly [weight: number, split: Split])[];
}

type Parts = Split['parts'];

export const h = (...parts: Parts): Split => ({ dir: 'h', parts });
export const v = (...parts: Parts): Split => ({ dir: 'v', parts });

const WHOLE: Cell = { x: 0, y: 0, w: 1, h: 1 };

/** The cells of a split, which fill the area without gaps. */
export function cells({ dir, parts }: Split, area: Cell = WHOLE): Cell[] {
  const weightOf = (part: Parts[number]): number => (typeof part === 'number' ? part : part[0]);
  const total = parts.reduce<number>((sum, part) => sum + weightOf(part), 0);
  let offset = 0;
  return parts.flatMap((part) => {
    const share = weightOf(part) / total;
    const cell =
      dir === 'h'
        ? { x: area.x + offset * area.w, y: area.y, w: share * area.w, h: area.h }
        : { x: area.x, y: area.y + offset * area.h, w: area.w, h: share * area.h };
    offset += share;
    return typeof part === 'number' ? [cell] : cells(part[1], cell);
  });
}

/** The frames of a split. */
export const tiles = (split: Split, form: FrameForm = {}, area?: Cell): LayoutFrame[] =>
  cells(split, area).map((cell) => ({ cell, ...form }));

/** The frames of a plain grid. */
export const grid = (rows: number, cols: number, form: FrameForm = {}): LayoutFrame[] => {
  const row = h(...Array.from({ length: cols }, () => 1));
  return tiles(v(...Array.from({ length: rows }, (): [number, Split] => [1, row])), form);
};

export type Placed = readonly [cx: number, cy: number, w: number, h: number, rotation?: number];

export const free = (boxes: readonly Placed[], form: FrameForm = {}): LayoutFrame[] =>
  boxes.map(([cx, cy, w, height, rotation = 0]) => ({ free: { cx, cy, w, h: height, rotation }, ...form }));

/** A frame on a page, in page pixels. */
export interface FrameBox {
  x: number;
  y: number;
  width: number;
  height: number;
  rotation: number;
  /** An ellipse. */
  round: boolean;
  /** Its corners are round, however small those of the collage are. */
  soft?: boolean;
  /** The width of the white edge that a photo has around its frame. */
  edge?: number;
  /** An outline in a box of 100 by 100, as large as fits in. */
  path?: string;
}

type Place = Omit<FrameBox, 'round' | 'soft' | 'edge' | 'path'>;

const USUAL_SPACE = 12;
const LEAST_SIDE = 8;

/** The page inside its margin, which always leaves something of it. */
function inside({ width, height }: Size, margin: number): { x: number; y: number } & Size {
  const inset = Math.min(margin, (Math.min(width, height) - 1) / 2);
  return { x: inset, y: inset, width: width - 2 * inset, height: height - 2 * inset };
}

function cellBox({ x, y, w, h: tall }: Cell, page: Size, spacing: number, margin: number): Place {
  const content = inside(page, margin);
  const across = content.width + spacing;
  const down = content.height + spacing;
  const size = { width: Math.max(1, w * across - spacing), height: Math.max(1, tall * down - spacing) };
  return { x: content.x + x * across, y: content.y + y * down, ...size, rotation: 0 };
}

/** Free boxes were placed for the usual margin and spacing: other ones move and narrow them. */
function freeBox(box: FreeBox, page: Size, spacing: number, margin: number): Place {
  const side = Math.min(page.width, page.height);
  const usual = Math.round((USUAL_SPACE * side) / 1080);
  const was = inside(page, usual);
  const now = inside(page, margin);
  const width = Math.max(LEAST_SIDE, (box.w * side * now.width) / was.width - (spacing - usual));
  const height = Math.max(LEAST_SIDE, (box.h * side * now.height) / was.height - (spacing - usual));
  const cx = now.x + ((box.cx * page.width - was.x) * now.width) / was.width;
  const cy = now.y + ((box.cy * page.height - was.y) * now.height) / was.height;
  return { x: cx - width / 2, y: cy - height / 2, width, height, rotation: box.rotation };
}

/** The largest square in the middle of a place. */
function squareIn({ x, y, width, height, rotation }: Place): Place {
  const side = Math.min(width, height);
  return { x: x + (width - side) / 2, y: y + (height - side) / 2, width: side, height: side, rotation };
}

const SQUARE = new Set(['square', 'circle', 'path']);
const EDGE_SHARE = 0.05;

/** Photos that may lie over others are prints with a white edge. */
function printIn({ x, y, width, height, rotation }: Place): Place & { edge: number } {
  const edge = EDGE_SHARE * Math.min(width, height);
  const size = { width: width - 2 * edge, height: height - 2 * edge };
  return { x: x + edge, y: y + edge, ...size, rotation, edge };
}

/** Where the frames of a layout stand on a page. */
export const frameBoxes = (
  { frames }: Pick<CollageLayout, 'frames'>,
  page: Size,
  { spacing, margin }: { spacing: number; margin: number },
): FrameBox[] =>
  frames.map((frame) => {
    const { shape = 'rect', path } = frame;
    const isCell = 'cell' in frame;
    const place = isCell
      ? cellBox(frame.cell, page, spacing, margin)
      : freeBox(frame.free, page, spacing, margin);
    const isPrint = shape === 'polaroid' || (!isCell && shape === 'rect');
    const shaped = isPrint ? printIn(place) : SQUARE.has(shape) ? squareIn(place) : place;
    return { ...shaped, round: shape === 'circle' || shape === 'oval', soft: shape === 'rounded', path };
  });
