/** The layout language: each function answers a block, and blocks are put together to larger ones. */
export { type Block, drawing, gap, moved, type Placed } from './block.ts';
export { arc, arcBox } from './curved.ts';
export { framed, pad, turn } from './frames.ts';
export * from './shapes.ts';
export { sketch, type Stroke } from './sketch.ts';
export * from './stacks.ts';
export { balanced, grad, INK, LINE, lineOf, text, type TextOptions } from './text.ts';
