import type { Size } from '@vantelle/design-format';
import type { Place } from '@vantelle/design-format/ink/points';

/** A box that is turned about its middle, by degrees clockwise. */
export interface TurnedBox extends Place, Size {
  rotation: number;
}

export function turned({ x, y }: Place, degrees: number): Place {
  const angle = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

export const middleOf = ({ x, y, width, height }: TurnedBox): Place => ({
  x: x + width / 2,
  y: y + height / 2,
});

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
