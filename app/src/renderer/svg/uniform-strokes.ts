import type { SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import { type Restore, rewriteAlone } from './own-writers.ts';

const UNSCALED_TAG = /<[^>]*\svector-effect="non-scaling-stroke"[^>]*>/g;
const LENGTHS = /(stroke-(?:width|dasharray|dashoffset)(?::\s*|="))([^;"]+)/g;

/** The same markup with its outlines and their dashes so many times as large. */
const enlarged = (markup: string, factor: number): string =>
  markup.replace(LENGTHS, (_, name: string, lengths: string) => {
    return name + lengths.replace(/[\d.]+/g, (length) => `${Number((Number(length) * factor).toFixed(6))}`);
  });

/**
 * The scene library writes an outline that keeps its width as one that an SVG reader measures in screen pixels. This
 * writes it in page units, on an object that is scaled by `scale`, so that it keeps its proportion at any size.
 */
export const uniformStrokeMarkup = (markup: string, scale: number): string =>
  markup.replace(UNSCALED_TAG, (tag) =>
    enlarged(tag.replace(/\svector-effect="non-scaling-stroke"/, ''), 1 / scale),
  );

function scaleOf(object: SceneObject): number {
  const { x, y } = object.getTotalObjectScaling();
  return Math.sqrt(Math.abs(x * y)) || 1;
}

/** Keeps the width of outlines that are not scaled with their objects. */
export const writeUniformStrokes = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => !(object instanceof Group))
    .filter(({ strokeUniform, stroke, strokeWidth }) => strokeUniform && stroke && strokeWidth > 0)
    .map((object) => rewriteAlone(object, (write) => uniformStrokeMarkup(write(), scaleOf(object))));

/**
 * Gives such outlines their width on a page that is shown at the size that it states. Then they can stay as the library
 * writes them, and are as wide along the long sides of a stretched object as along the short ones.
 */
export function sizeUniformStrokes(root: SVGSVGElement): void {
  const { width, height } = root.viewBox.baseVal;
  const scales = [root.width.baseVal.value / width, root.height.baseVal.value / height];
  const coversAll = root.getAttribute('preserveAspectRatio')?.endsWith('slice');
  const pixels = coversAll ? Math.max(...scales) : Math.min(...scales);
  for (const element of root.querySelectorAll('[vector-effect]'))
    element.setAttribute('style', enlarged(element.getAttribute('style') ?? '', pixels));
}
