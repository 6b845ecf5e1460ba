import type { SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import { matrixIn } from '../vector/drawing.ts';
import { moved, pathSegments } from '../vector/path-segments.ts';
import { shapePath } from '../vector/shape-path.ts';
import { type Restore, rewriteAlone } from './own-writers.ts';

interface Scaling {
  x: number;
  y: number;
}

const LENGTHS = /(stroke-(?:width|dasharray|dashoffset):\s*)([^;]+)/g;

/** Gives an outline on an object that is as much wider as it is higher its width in page units. */
function resizeOutline(element: Element, scale: number): void {
  const style = (element.getAttribute('style') ?? '').replace(LENGTHS, (_, name: string, lengths: string) => {
    return name + lengths.replace(/[\d.]+/g, (length) => `${Number((Number(length) / scale).toFixed(6))}`);
  });
  element.setAttribute('style', style);
}

/** A picture along an outline keeps its place, although the outline is drawn unscaled. */
function scaleOutlinePicture(element: SVGElement, scaled: DOMMatrix): void {
  const id = /#([\w-]+)/.exec(element.style.stroke)?.[1];
  const pattern = id && element.ownerDocument.querySelector(`pattern[id="${id}"]`);
  if (!pattern) return;
  const own = pattern.getAttribute('patternTransform') ?? '';
  pattern.setAttribute('patternTransform', `${scaled.toString()} ${own}`);
}

const short = (value: string | number): string | number =>
  typeof value === 'number' ? Number(value.toFixed(4)) : value;

/** Draws an element's outline at its size on the page, where no scale changes the width of the line. */
function unscaleOutline(element: SVGGraphicsElement, data: string, { x, y }: Scaling): void {
  // A path is moved to its object's middle, from which the object is scaled.
  const { e, f } = matrixIn(element.transform);
  const scaled = new DOMMatrix().translate(-e, -f).scale(x, y).translate(e, f);
  const outline = moved(pathSegments(data), scaled);
  const path = element.ownerDocument.createElementNS(element.namespaceURI, 'path') as SVGPathElement;
  for (const name of ['style', 'paint-order'])
    if (element.hasAttribute(name)) path.setAttribute(name, element.getAttribute(name)!);
  path.setAttribute('d', outline.flat().map(short).join(' '));
  path.setAttribute('transform', `scale(${1 / x} ${1 / y}) translate(${e} ${f})`);
  scaleOutlinePicture(element, scaled);
  // Gradients and patterns fill the element as it was.
  if (!element.style.fill.startsWith('url')) return element.replaceWith(path);
  const both = element.ownerDocument.createElementNS(element.namespaceURI, 'g') as SVGElement;
  both.setAttribute('style', `opacity: ${element.style.opacity || 1}`);
  element.replaceWith(both);
  both.append(element, path);
  if (element.getAttribute('paint-order') === 'stroke') both.append(element);
  element.style.stroke = path.style.fill = 'none';
  element.style.opacity = path.style.opacity = '1';
}

/** Says on an outline that keeps its width how its object is scaled. */
const SCALED = 'data-scaled';

/**
 * The scene library writes an outline that keeps its width as one that an SVG reader measures in screen pixels. These
 * write how they are scaled in its place, for {@link resizeOutlines}: reading each by itself would take longer than all
 * the rest.
 */
export const markUniformStrokes = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object.strokeUniform && !(object instanceof Group))
    .map((object) =>
      rewriteAlone(object, (write) => {
        const { x, y } = object.getObjectScaling();
        const scaling = `${Math.abs(x) || 1} ${Math.abs(y) || 1}`;
        return write().replaceAll(/ vector-effect="[^"]*"/g, ` ${SCALED}="${scaling}"`);
      }),
    );

/** Gives outlines that are not scaled with their objects their width in page units. */
export function resizeOutlines(root: Element): void {
  for (const element of root.querySelectorAll<SVGGraphicsElement>(`[${SCALED}]`)) {
    const [x, y] = element.getAttribute(SCALED)!.split(' ').map(Number) as [number, number];
    element.removeAttribute(SCALED);
    const isEven = Math.abs(x / y - 1) < 0.001;
    const outline = shapePath(element);
    if (!outline || (isEven && !element.style.stroke.startsWith('url'))) resizeOutline(element, x);
    else unscaleOutline(element, outline, { x, y });
  }
}
