import { clamp, clamp01, rng, smooth } from '@vantelle/design-format/video/index';
import type { MaskFrame, PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { clouds } from './clouds.ts';

/** Equal bands of which each opens across its own width. */
export const blinds: PaintMask = (g, { axis, count }, k, { w, h, pad, scale }) => {
  const isLying = axis !== 'vertical';
  const pitch = (isLying ? h : w) / clamp(Math.round(count), 1, 20);
  const open = smooth(0, 1, k) * (pitch + 1 / scale);
  const beside = Math.ceil(pad / pitch);
  g.beginPath();
  for (let at = -beside * pitch; at < (isLying ? h : w) + pad; at += pitch)
    if (isLying) g.rect(-pad, at, w + 2 * pad, open);
    else g.rect(at, -pad, open, h + 2 * pad);
  g.fill();
};

/** Calls for each square that lies on the clip or beside it, its edges on whole pixels so that no lines show between them. */
function eachSquare(
  { w, h, pad, scale }: MaskFrame,
  side: number,
  draw: (column: number, row: number, box: [x: number, y: number, width: number, height: number]) => void,
): void {
  const [columns, rows] = [w, h].map((length) => Math.ceil((length / 2 + pad) / side)) as [number, number];
  const whole = (at: number, pixels = Math.round((at + pad) * scale)): number => pixels / scale - pad;
  for (let row = -rows; row < rows; row++) {
    const top = whole(h / 2 + row * side);
    const bottom = whole(h / 2 + (row + 1) * side);
    for (let column = -columns; column < columns; column++) {
      const left = whole(w / 2 + column * side);
      const right = whole(w / 2 + (column + 1) * side);
      draw(column, row, [left, top, right - left, bottom - top]);
    }
  }
}

/** Squares open one colour of a chessboard after the other. */
export const checker: PaintMask = (g, { count }, k, frame) => {
  g.beginPath();
  eachSquare(frame, frame.w / clamp(Math.round(count), 2, 16), (column, row, [x, y, width, height]) => {
    const open = smooth(0, 1, (k - ((column + row) & 1 ? 0.42 : 0)) / 0.58);
    const wide = width * open;
    const high = height * open;
    if (open > 0) g.rect(x + (width - wide) / 2, y + (height - high) / 2, wide, high);
  });
  g.fill();
};

function fillSquares(g: Context2D, squares: readonly (readonly number[])[], alpha: number): void {
  g.globalAlpha = alpha;
  g.beginPath();
  for (const [x, y, width, height] of squares) g.rect(x!, y!, width!, height!);
  g.fill();
}

/** Squares switch on in clusters, each with a flicker before it. */
export const digital: PaintMask = (g, { size, seed }, k, frame) => {
  const random = rng(seed);
  const cloud = clouds(seed);
  const [on, flickering]: number[][][] = [[], []];
  eachSquare(frame, clamp(size, 0.02, 0.4) * Math.max(frame.w, frame.h), (column, row, box) => {
    const turn = 0.5 * clamp01(1.4 * cloud(column / 3 + 40, row / 3 + 40) - 0.2) + 0.45 * random();
    if (k >= turn + 0.05) on!.push(box);
    else if (k > turn) flickering!.push(box);
  });
  fillSquares(g, on!, 1);
  fillSquares(g, flickering!, 0.35);
};
