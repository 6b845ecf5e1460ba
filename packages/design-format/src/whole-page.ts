import type { Size } from './print.ts';
import { fitTemplate, type TemplateElement, type TextTemplate } from './text-template.ts';

/** Shapes that are as near to an edge as this end there. */
const TOUCH = 0.5;
/** A drawing that is as near to the upper or lower edge as this hangs or stands there: of the template's height. */
const NEAR = 0.03;

/** How far a shape goes on beyond each edge at which it ends. */
interface Over {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The colour that a whole page lies on, where its ground is nothing but that: then the page itself can have it. */
export function groundColour({ size, fills, elements: [ground] }: TextTemplate): string | undefined {
  if (!fills || ground?.kind !== 'rect' || ground.gradient || ground.stroke || ground.shadow)
    return undefined;
  const { x, y, width, height, rotation = 0, radius = 0, opacity = 1, fill } = ground;
  const isAll = !x && !y && !rotation && !radius && width === size.width && height === size.height;
  return isAll && opacity === 1 ? (fill ?? undefined) : undefined;
}

/** Only of an upright rectangle; other shapes that run off their page are drawn whole. */
function over({ width, height }: Size, shape: TemplateElement, by: number): Over {
  const isStraight = shape.kind === 'rect' && !shape.rotation && !shape.stroke;
  const reach = (gap: number): number => (isStraight && Math.abs(gap) < TOUCH ? by : 0);
  return {
    left: reach(shape.x),
    top: reach(shape.y),
    right: reach(width - shape.x - shape.width),
    bottom: reach(height - shape.y - shape.height),
  };
}

/** Whether the template's drawing stands on the lower edge, 1, hangs from the upper one, -1, or is free. */
function edgeOf({ size, elements }: TextTemplate): -1 | 0 | 1 {
  const ends = elements.flatMap(({ inDrawing, y, width, height, rotation = 0 }) => {
    if (!inDrawing) return [];
    const angle = (rotation * Math.PI) / 180;
    const half = (Math.abs(width * Math.sin(angle)) + Math.abs(height * Math.cos(angle))) / 2;
    return [[y + height / 2 - half, y + height / 2 + half] as const];
  });
  const near = NEAR * size.height;
  if (ends.some(([, foot]) => foot > size.height - near)) return 1;
  return ends.some(([top]) => top < near) ? -1 : 0;
}

/**
 * A whole-page template as it has to be for a page: what ends at an edge goes on over the bleed, so that no cut shows white.
 * Where the page has the template's ground for its own and is taller, the drawing still hangs from the top or stands on the
 * foot.
 */
export function fitToPage(
  template: TextTemplate,
  page: Size,
  bleed: number,
  hasGround: boolean,
): TextTemplate {
  const { scale, top: free } = fitTemplate(template.size, page, 1);
  const way = hasGround ? (edgeOf(template) * free) / scale : 0;
  const elements = template.elements.map((shape) => {
    const { left, top, right, bottom } = over(template.size, shape, bleed / scale);
    return {
      ...shape,
      x: shape.x - left,
      y: shape.y - top + (shape.inDrawing ? way : 0),
      width: shape.width + left + right,
      height: shape.height + top + bottom,
    };
  });
  return { ...template, elements };
}
