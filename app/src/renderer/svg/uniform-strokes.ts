import type { SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import { type Restore, rewriteAlone } from './own-writers.ts';

const UNSCALED_TAG = /<[^>]*\svector-effect="non-scaling-stroke"[^>]*>/g;
const WIDTH = /(stroke-width(?::\s*|="))([\d.]+)/g;

/**
 * The scene library writes an outline that keeps its width as one that an SVG reader measures in screen pixels. This
 * writes it in page units, on an object that is scaled by `scale`, so that it keeps its proportion in print.
 */
export const uniformStrokeMarkup = (markup: string, scale: number): string =>
  markup.replace(UNSCALED_TAG, (tag) =>
    tag
      .replace(/\svector-effect="non-scaling-stroke"/, '')
      .replace(WIDTH, (_, name: string, width: string) => name + Number((Number(width) / scale).toFixed(6))),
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
