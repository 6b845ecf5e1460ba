import { type Block, over, type Placed, rect, scatter, type ShapeOptions } from '../../dsl/index.ts';

/** Puts a block so that the point at these shares of its size lies at x and y: 0.5 and 0.5 for its middle. */
export const at = (block: Block, x: number, y: number, across = 0, down = 0): Placed => [
  block,
  x - across * block.width,
  y - down * block.height,
];

/** Puts a block's middle at x and y. */
export const centred = (block: Block, x: number, y: number): Placed => at(block, x, y, 0.5, 0.5);

/** A whole page with its parts at their places. */
export const page = (
  width: number,
  height: number,
  ground: string | ShapeOptions,
  parts: readonly Placed[],
): Block => scatter(rect(width, height, typeof ground === 'string' ? { fill: ground } : ground), parts);

/** A coloured field with a word in its middle. */
export const tile = (width: number, height: number, fill: string, word: Block): Block =>
  over(rect(width, height, { fill }), word);
