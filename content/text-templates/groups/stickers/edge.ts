import { type Block, line } from '../../dsl/index.ts';
import { WHITE } from './colours.ts';

/** The white edge and the shadow that make a sticker of a shape. */
export const STICKER = {
  stroke: line(WHITE, 20),
  shadow: { color: '#0000004d', angle: 70, distance: 8, blur: 18 },
};

/** Gives a shape the looks of a sticker. */
export const asSticker = ({ elements, ...block }: Block, width = 20): Block => ({
  ...block,
  elements: elements.map((element) => ({ ...element, ...STICKER, stroke: line(WHITE, width) })),
});
