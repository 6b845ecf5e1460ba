import type { Size } from '@vantelle/design-format';
import type { Place } from '@vantelle/design-format/ink/points';

/** A box that is turned about its middle, by degrees clockwise. */
export interface TurnedBox extends Place, Size {
  rotation: number;
}

export function turned({ x, y }: Place, degrees: number): Place {
  const angle = (degrees * Math.PI) / 180;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

export const middleOf = ({ x, y, width, height }: TurnedBox): Place => ({
  x: x + width / 2,
  y: y + height / 2,
});

/** The upright box round a turned one. */
export function boundsOf(box: TurnedBox): TurnedBox {
  const { x, y, width, height, rotation } = box;
  const one = turned({ x: width, y: height }, rotation);
  const other = turned({ x: width, y: -height }, rotation);
  const wide = Math.max(Math.abs(one.x), Math.abs(other.x));
  const tall = Math.max(Math.abs(one.y), Math.abs(other.y));
  return { x: x + (width - wide) / 2, y: y + (height - tall) / 2, width: wide, height: tall, rotation: 0 };
}

/** The upright box round several. */
export function roundAll(boxes: readonly TurnedBox[]): TurnedBox {
  const all = boxes.map(boundsOf);
  const x = Math.min(...all.map((box) => box.x));
  const y = Math.min(...all.map((box) => box.y));
  const right = Math.max(...all.map((box) => box.x + box.width));
  const bottom = Math.max(...all.map((box) => box.y + box.height));
  return { x, y, width: right - x, height: bottom - y, rotation: 0 };
}

/** Whether a point lies in a box, as that is turned. */
export function holds(box: TurnedBox, point: Place): boolean {
  const middle = middleOf(box);
  const { x, y } = turned({ x: point.x - middle.x, y: point.y - middle.y }, -box.rotation);
  return Math.abs(x) <= box.width / 2 && Math.abs(y) <= box.height / 2;
}

/** The largest size of a shape that fits into some room. */
export function fitted({ width, height }: Size, room: Size): Size {
  const scale = Math.max(0, Math.min(room.width / width, room.height / height));
  return { width: Math.floor(width * scale), height: Math.floor(height * scale) };
}

export const isSameSize = (one: Size, other: Size): boolean =>
  one.width === other.width && one.height === other.height;
