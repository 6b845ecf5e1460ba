import { type Block, moved } from './block.ts';
import { rect, type ShapeOptions } from './shapes.ts';

interface FrameOptions extends Pick<ShapeOptions, 'fill' | 'stroke' | 'radius' | 'shadow' | 'gradient'> {
  /** A second line, so far inside the first. */
  double?: Pick<ShapeOptions, 'stroke' | 'radius'> & { inset: number };
}

/** A block in a frame; the padding is one number, or the one above and below and the one at the sides. */
export function framed(block: Block, padding: number | [number, number], options: FrameOptions = {}): Block {
  const [py, px] = typeof padding === 'number' ? [padding, padding] : padding;
  const width = block.width + 2 * px;
  const height = block.height + 2 * py;
  const { double, fill = null, ...looks } = options;
  const elements = [...rect(width, height, { fill, ...looks }).elements, ...moved(block, px, py)];
  if (double) {
    const { inset, ...line } = double;
    const second = rect(width - 2 * inset, height - 2 * inset, { fill: null, ...line });
    elements.splice(1, 0, ...moved(second, inset, inset));
  }
  return { width, height, elements };
}

/** A block with room added; two numbers are the one above and below and the one at the sides. */
export const pad = (block: Block, top: number, right = top, bottom = top, left = right): Block => ({
  width: block.width + left + right,
  height: block.height + top + bottom,
  elements: moved(block, left, top),
});

/** A block turned clockwise about its middle, in the upright box that it then needs. */
export function turn(block: Block, degrees: number): Block {
  const angle = (degrees * Math.PI) / 180;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const width = Math.abs(block.width * cos) + Math.abs(block.height * sin);
  const height = Math.abs(block.width * sin) + Math.abs(block.height * cos);
  const elements = block.elements.map((element) => {
    const x = element.x + (element.width - block.width) / 2;
    const y = element.y + (element.height - block.height) / 2;
    return {
      ...element,
      rotation: (element.rotation ?? 0) + degrees,
      x: width / 2 + x * cos - y * sin - element.width / 2,
      y: height / 2 + x * sin + y * cos - element.height / 2,
    };
  });
  return { width, height, elements };
}
