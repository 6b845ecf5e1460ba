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

/** A box's corner moved aside where the box would cover `kept`, to the nearer side that has room. */
export const clearOf = (at: Corner, { width, height }: Size, kept: DOMRectReadOnly): Corner => {
  const covers =
    at.x < kept.right && kept.left < at.x + width && at.y < kept.bottom && kept.top < at.y + height;
  if (!covers) return at;
  const sides = [kept.left - GAP - width, kept.right + GAP].filter(
    (x) => x >= MARGIN && x + width <= innerWidth - MARGIN,
  );
  const [x = at.x] = sides.toSorted((one, other) => Math.abs(one - at.x) - Math.abs(other - at.x));
  return { x, y: at.y };
};

/** To the right of what it opens from, level with its middle. */
export const beside = (anchor: DOMRect, size: Size): Corner =>
  insideWindow({ x: anchor.right + 14, y: anchor.top + (anchor.height - size.height) / 2 }, size);
