import type { RecipeObject } from './types.ts';

/** Where the corner of a page or group lies, in units of the design, and how the objects within are turned and seen. */
export interface Frame {
  x: number;
  y: number;
  angle: number;
  opacity: number;
}

export const PAGE: Frame = { x: 0, y: 0, angle: 0, opacity: 1 };

/** A place that was turned with all that it lies in. */
export function turned(x: number, y: number, angle: number): { x: number; y: number } {
  const cos = Math.cos((angle * Math.PI) / 180);
  const sin = Math.sin((angle * Math.PI) / 180);
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

/** The frame of an object that lies within another. */
export function frameOf(
  { x, y, rotation = 0, opacity = 1 }: Pick<RecipeObject, 'x' | 'y' | 'rotation' | 'opacity'>,
  within: Frame,
): Frame {
  const at = turned(x, y, within.angle);
  return {
    x: within.x + at.x,
    y: within.y + at.y,
    angle: within.angle + rotation,
    opacity: within.opacity * opacity,
  };
}
