import type { Size } from '../print/print.ts';
import { fitTemplate, type TemplateElement, type TextTemplate } from './text-template.ts';

/** Shapes that are as near to an edge as this end there. */
const TOUCH = 0.5;

/** The colour that a whole page lies on, where its ground is nothing but that: then the page itself can have it. */
export function groundColour({ size, fills, elements: [ground] }: TextTemplate): string | undefined {
  if (!fills || ground?.kind !== 'rect' || ground.gradient || ground.stroke || ground.shadow)
    return undefined;
  const { x, y, width, height, rotation = 0, radius = 0, opacity = 1, fill } = ground;
  const isAll = !x && !y && !rotation && !radius && width === size.width && height === size.height;
  return isAll && opacity === 1 ? (fill ?? undefined) : undefined;
}

/** An upright rectangle goes on so far beyond each edge at which it ends; other shapes that run off their page are drawn whole. */
function runOff(shape: TemplateElement, { width, height }: Size, beyond: Size): TemplateElement {
  if (shape.kind !== 'rect' || shape.rotation || shape.stroke) return shape;
  const reach = (room: number, by: number): number => (Math.abs(room) < TOUCH ? by : 0);
  const left = reach(shape.x, beyond.width);
  const top = reach(shape.y, beyond.height);
  const right = reach(width - shape.x - shape.width, beyond.width);
  const bottom = reach(height - shape.y - shape.height, beyond.height);
  return {
    ...shape,
    x: shape.x - left,
    y: shape.y - top,
    width: shape.width + left + right,
    height: shape.height + top + bottom,
  };
}

/** Half the width and height of the upright box round a shape that may be turned. */
function reachOf({ width, height, rotation = 0 }: TemplateElement): Size {
  const angle = (rotation * Math.PI) / 180;
  const [cos, sin] = [Math.abs(Math.cos(angle)), Math.abs(Math.sin(angle))];
  return { width: (width * cos + height * sin) / 2, height: (width * sin + height * cos) / 2 };
}

/** Whether the template's drawing stands on the lower edge, 1, hangs from the upper one, -1, or is free. */
function edgeOf({ size, elements }: TextTemplate): -1 | 0 | 1 {
  const ends = elements.flatMap((shape) => {
    const middle = shape.y + shape.height / 2;
    const { height } = reachOf(shape);
    return shape.inDrawing ? [[middle - height, middle + height] as const] : [];
  });
  if (ends.some(([, foot]) => foot > size.height - TOUCH)) return 1;
  return ends.some(([top]) => top < TOUCH) ? -1 : 0;
}

/** Whether anything of a shape lies on a page that reaches so far beyond its template. */
function isOnPage(shape: TemplateElement, { width, height }: Size, beyond: Size): boolean {
  const { width: across, height: up } = reachOf(shape);
  const x = Math.abs(shape.x + (shape.width - width) / 2);
  const y = Math.abs(shape.y + (shape.height - height) / 2);
  return x - across < width / 2 + beyond.width && y - up < height / 2 + beyond.height;
}

/**
 * A whole-page template as it has to be for a page: what ends at an edge goes on to the page's own edge and over its bleed, so
 * that no cut shows white, and what lies farther out stays away. On a taller page, the drawing still hangs from the top or
 * stands on the foot.
 */
export function fitToPage(template: TextTemplate, page: Size, bleed: number): TextTemplate {
  const { scale, left, top } = fitTemplate(template.size, page, 1);
  const way = (edgeOf(template) * top) / scale;
  const beyond = { width: (left + bleed) / scale, height: (top + bleed) / scale };
  const ofDrawing = { ...beyond, height: beyond.height - Math.abs(way) };
  const elements = template.elements.map((shape) => {
    const { y, ...wide } = runOff(shape, template.size, shape.inDrawing ? ofDrawing : beyond);
    return { ...wide, y: y + (shape.inDrawing ? way : 0) };
  });
  return { ...template, elements: elements.filter((shape) => isOnPage(shape, template.size, beyond)) };
}
