import type { CollageProject } from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';
import type { CollageDrawHost, CollageDrawOptions } from './engine-types.ts';

/** A page while it is drawn. */
export interface PageDrawing {
  project: CollageProject;
  host: CollageDrawHost;
  options: CollageDrawOptions;
  /** Canvas pixels to a collage pixel: the canvas takes shadows and blurs in its own. */
  pixels: number;
}

/** A canvas of this size that goes over quickly to the one that is drawn on. */
export function layerLike(target: Context2D, width: number, height: number): Context2D {
  const { willReadFrequently } = (target as CanvasRenderingContext2D).getContextAttributes();
  const layer = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently });
  if (!layer) throw new Error('This computer can’t draw a picture that large. Choose a smaller size.');
  return layer;
}
