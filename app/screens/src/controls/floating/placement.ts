import { isAcross } from './free-place.ts';

export interface Corner {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

const GAP = 6;
const MARGIN = 8;
const BESIDE = 14;

/** A box's corner moved so that the box stays inside the window. */
export const insideWindow = ({ x, y }: Corner, { width, height }: Size): Corner => ({
  x: Math.max(MARGIN, Math.min(x, innerWidth - width - MARGIN)),
  y: Math.max(MARGIN, Math.min(y, innerHeight - height - MARGIN)),
});

/** Under what it opens from, else over it, lined up with its left or right edge. */
export const underOrOver = (anchor: DOMRect, size: Size, edge: 'left' | 'right'): Corner => {
  const x = edge === 'left' ? anchor.left : anchor.right - size.width;
  const below = anchor.bottom + GAP;
  const above = anchor.top - GAP - size.height;
  const fits = below + size.height <= innerHeight - MARGIN;
  return insideWindow({ x, y: fits ? below : above >= MARGIN ? above : Infinity }, size);
};

/** To the right of what it opens from, or to its left, level with its middle. */
export const beside = (anchor: DOMRectReadOnly, size: Size, side: 'left' | 'right' = 'right'): Corner => {
  const x = side === 'right' ? anchor.right + BESIDE : anchor.left - BESIDE - size.width;
  return insideWindow({ x, y: anchor.top + (anchor.height - size.height) / 2 }, size);
};

/** Whether a box hides nothing of these there. */
export const isClear = ({ x, y }: Corner, size: Size, seen: readonly DOMRectReadOnly[]): boolean =>
  seen.every((one) => !isAcross(one, { left: x, top: y, ...size }));
