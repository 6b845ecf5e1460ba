import { clamp, clamp01, hash } from '@vantelle/design-format/video/index';
import type { EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { keptCanvas } from '../kept-canvas.ts';
import { apart, clipToBox, inPixels, movedPicture, plain } from './place.ts';
import { stage } from './stage.ts';

interface Smear {
  dx: number;
  dy: number;
  /** The streak, from where the picture is back to where it was. */
  sx: number;
  sy: number;
}

/** The average of so many copies, each a step further back. */
function trail(g: Context2D, box: EffectBox, count: number, { dx, dy, sx, sy }: Smear): void {
  g.globalAlpha = 1 / count;
  if (count > 1) g.globalCompositeOperation = 'lighter';
  for (let copy = 0; copy < count; copy++) {
    movedPicture(g, box, dx - sx * copy, dy - sy * copy);
  }
}

/** The picture with a streak behind it: a few copies of a few copies, which look like many. */
export function smear(g: Context2D, box: EffectBox, { dx, dy, sx, sy }: Smear): void {
  const count = clamp(Math.ceil(Math.sqrt((Math.hypot(sx, sy) * box.s) / 3)), 1, 5);
  const x = sx / count;
  const y = sy / count;
  const near =
    count > 1
      ? stage(g, box, 0, (layer) => trail(layer, box, count, { dx: 0, dy: 0, sx: x / count, sy: y / count }))
      : box;
  apart(g, () => trail(g, near, count, { dx, dy, sx: x, sy: y }));
}

const takeCells = keptCanvas();

interface Cells {
  /** As a share of the clip's longer side. */
  size: number;
  seed: number;
  /** The share of them that is gone. */
  gone: number;
}

/** The cells along one side of the canvas, in device pixels. */
interface CellRow {
  side: number;
  count: number;
  /** Where the first begins. */
  from: number;
}

/** Whole cells along a side of the box, so that its edges lie between two, and some in the room beside it. */
function cellsAlong(length: number, size: number, { s, D, pad }: EffectBox): CellRow {
  const inside = Math.max(1, Math.round(length / (size * D)));
  const side = (length * s) / inside;
  const beside = Math.ceil((pad * s) / side);
  return { side, count: inside + 2 * beside, from: pad * s - beside * side };
}

/** The picture with one pixel for each cell. */
function shrunk(g: Context2D, { src, W, H }: EffectBox, across: CellRow, down: CellRow): Context2D | null {
  const small = takeCells(across.count, down.count, g);
  if (!small) return null;
  small.imageSmoothingQuality = 'high';
  small.scale(1 / across.side, 1 / down.side);
  small.drawImage(src, -across.from, -down.from, W, H);
  return small;
}

/** The picture in squares, of which a share is gone. */
export function cells(g: Context2D, box: EffectBox, { size, seed, gone }: Cells): void {
  const across = cellsAlong(box.w, size, box);
  const down = cellsAlong(box.h, size, box);
  const small = size * box.D * box.s < 1.5 ? null : shrunk(g, box, across, down);
  if (!small) return plain(g, box);
  apart(g, () => {
    if (box.isFilled) clipToBox(g, box);
    inPixels(g);
    g.translate(across.from, down.from);
    g.scale(across.side, down.side);
    g.imageSmoothingEnabled = false;
    g.drawImage(small.canvas, 0, 0);
    g.globalCompositeOperation = 'destination-out';
    g.beginPath();
    for (let row = 0; row < down.count && gone > 0; row++)
      for (let column = 0; column < across.count; column++)
        if (hash(seed, row * 977 + column) < clamp01(gone)) g.rect(column, row, 1, 1);
    g.fill();
  });
}
