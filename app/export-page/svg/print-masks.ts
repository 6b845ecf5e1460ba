import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { FabricText, Group } from '@vantelle/canvas-engine/scene';
import { whileInPage } from '../vector/drawing.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** Whether a mask is cut by its letters alone: outlines, lines and boxes of a text don't cut in an SVG. */
function cutsPlainly(mask: SceneObject): boolean {
  const { clipPath } = mask;
  if (clipPath && (clipPath.inverted || !cutsPlainly(clipPath as SceneObject))) return false;
  if (!isText(mask) || !(mask instanceof FabricText)) return true;
  const { fill, stroke, strokeWidth, underline, overline, linethrough, textBackgroundColor } = mask;
  const hasMore = (stroke && strokeWidth) || underline || overline || linethrough || textBackgroundColor;
  return typeof fill === 'string' && !hasMore && mask.opacity === 1 && !mask.qtvStyles?.textBox;
}

/** Whether an object can be cut out in print as on the canvas: there, letters do that too. */
export const canMaskInPrint = (object: SceneObject): boolean =>
  (!object.clipPath || (!object.clipPath.inverted && cutsPlainly(object.clipPath as SceneObject))) &&
  !(object instanceof Group && object.getObjects().some((member) => !canMaskInPrint(member)));

/**
 * An edge round a box, where nothing shows through it, with a gap that keeps its softness from it. A mask that paints
 * nothing would be printed as none.
 */
export function edgeAround({ x, y, width, height }: DOMRect): SVGElement {
  const boxBy = (share: number): string => {
    const across = share * width;
    const down = share * height;
    return `M${x - across} ${y - down}H${x + width + across}V${y + height + down}H${x - across}Z`;
  };
  const edge = document.createElementNS(SVG, 'path');
  edge.setAttribute('d', boxBy(0.08) + boxBy(0.04));
  edge.setAttribute('fill-rule', 'evenodd');
  edge.setAttribute('clip-rule', 'evenodd');
  return edge;
}

/** Lets texts that cut something out take all of it away where they have no letters. */
export function keepEmptyMasks(root: SVGSVGElement): void {
  const masks = [...root.querySelectorAll('clipPath')].filter((mask) => mask.querySelector('text'));
  if (!masks.length) return;
  const masked = [...root.querySelectorAll<SVGGraphicsElement>('[clip-path]')];
  whileInPage(root, () => {
    for (const mask of masks)
      for (const element of masked)
        if (element.getAttribute('clip-path')!.includes(`#${mask.id})`))
          mask.append(edgeAround(element.getBBox()));
  });
}
