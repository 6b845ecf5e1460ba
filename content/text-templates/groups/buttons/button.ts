import { type Block, over, rect, type ShapeOptions } from '../../dsl/index.ts';

/** A soft shadow straight below. */
export const lift = (distance = 10, blur = 22) => ({ color: '#00000038', angle: 90, distance, blur });

/** Words on a plate that is so much larger than they are. */
export function onPlate(words: Block, across: number, upright: number, looks: ShapeOptions): Block {
  const width = words.width + across;
  const height = words.height + upright;
  return over(rect(width, height, { ...looks, radius: Math.min(looks.radius ?? 0, height / 2) }), words);
}

/** A radius that makes both ends round. */
export const ROUND = 999;
