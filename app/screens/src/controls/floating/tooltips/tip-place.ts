/** A size and a place in the window, as `getBoundingClientRect` tells them. */
export interface TipBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

export type TipSide = 'below' | 'above' | 'right' | 'left';

const EDGE = 6;
const BELOW = 7;
const BESIDE = 8;

const inside = (at: number, size: number, room: number): number =>
  Math.min(Math.max(at, EDGE), room - EDGE - size);

/** Where a tooltip stands: below its control, or beside the column that the control belongs to. */
export function tipPlace(
  control: TipBox,
  tip: Pick<TipBox, 'width' | 'height'>,
  room: Pick<TipBox, 'width' | 'height'>,
  column?: TipBox,
): { left: number; top: number; side: TipSide } {
  const bottom = control.top + control.height;
  const across = inside(control.left + control.width / 2 - tip.width / 2, tip.width, room.width);
  const down = inside(control.top + control.height / 2 - tip.height / 2, tip.height, room.height);
  const at = (side: TipSide, left: number, top: number) => ({
    side,
    left: Math.round(left),
    top: Math.round(top),
  });
  if (column) {
    const right = column.left + column.width + BESIDE;
    if (right + tip.width <= room.width - EDGE) return at('right', right, down);
    return at('left', Math.max(EDGE, column.left - BESIDE - tip.width), down);
  }
  if (bottom + BELOW + tip.height <= room.height - EDGE) return at('below', across, bottom + BELOW);
  return at('above', across, Math.max(EDGE, control.top - BELOW - tip.height));
}
