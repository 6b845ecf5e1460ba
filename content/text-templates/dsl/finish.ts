import type { Size } from '@vantelle/design-format/print/print';
import type { Block, LaidOutElement } from './block.ts';
import { pad } from './frames.ts';

/** A layout as the library keeps it. */
export interface Finished {
  size: Size;
  elements: LaidOutElement[];
}

/** The scene takes an outline's outer edge for the corner of what it surrounds; this keeps the middle in its place. */
function withOutline(element: LaidOutElement): LaidOutElement {
  const half = (element.stroke?.width ?? 0) / 2;
  const angle = ((element.rotation ?? 0) * Math.PI) / 180;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return { ...element, x: element.x - half * (cos - sin), y: element.y - half * (sin + cos) };
}

const round = (value: unknown): unknown =>
  typeof value === 'number' ? Math.round(value * 100) / 100 : value;

/** A copy in which every number has two decimals at most, however deep it lies. */
const rounded = (elements: LaidOutElement[]): LaidOutElement[] =>
  JSON.parse(JSON.stringify(elements.map(withOutline)), (_key, value) => round(value));

/** Half the width and height of the upright box round an element that is turned about its middle. */
function reach({ width, height, rotation = 0 }: LaidOutElement): [x: number, y: number] {
  const angle = (rotation * Math.PI) / 180;
  const cos = Math.abs(Math.cos(angle));
  const sin = Math.abs(Math.sin(angle));
  return [(width * cos + height * sin) / 2, (width * sin + height * cos) / 2];
}

/** Gives a layout its margin. What sticks out on one side gets room on both, so that the middle stays the middle. */
export function finish(block: Block, margin = 40): Finished {
  let [sideways, upright] = [0, 0];
  for (const element of block.elements) {
    const x = element.x + element.width / 2;
    const y = element.y + element.height / 2;
    const [across, up] = reach(element);
    sideways = Math.max(sideways, across - x, x + across - block.width);
    upright = Math.max(upright, up - y, y + up - block.height);
  }
  const { width, height, elements } = pad(block, margin + upright, margin + sideways);
  return { size: { width: Math.ceil(width), height: Math.ceil(height) }, elements: rounded(elements) };
}

/** A layout that is exactly its page. */
export const finishPage = ({ width, height, elements }: Block): Finished => ({
  size: { width: Math.round(width), height: Math.round(height) },
  elements: rounded(elements),
});
