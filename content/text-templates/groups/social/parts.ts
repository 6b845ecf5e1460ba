import { type Block, circle, over, rect, type ShapeOptions, text } from '../../dsl/index.ts';

export const INK = '#1d2026';
export const WHITE = '#ffffff';
export const GREY = '#646978';
export const LIGHT = '#eef0f4';

/** A soft shadow straight below. */
export const SOFT = { color: '#00000030', angle: 90, distance: 10, blur: 26 };

/** The first letter of a name on a disc. */
export const avatar = (across: number, name: string, font: string, fill: string): Block =>
  over(circle(across, { fill }), text(name.slice(0, 1), font, { size: across * 0.5, color: WHITE }));

/** Words on a plate that is so much larger than they are. */
export function onPlate(words: Block, across: number, upright: number, looks: ShapeOptions): Block {
  const width = words.width + across;
  const height = words.height + upright;
  return over(rect(width, height, { ...looks, radius: Math.min(looks.radius ?? 0, height / 2) }), words);
}
