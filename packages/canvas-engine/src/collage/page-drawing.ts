import type { CollageProject, PlacedBox } from '@vantelle/design-format/collage/index';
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

type Area = Omit<PlacedBox, 'rotation'>;

/** The canvas pixels that an area of the page lies on, as far as they are there. */
function pixelsUnder(g: Context2D, { x, y, width, height }: Area) {
  const { a, d, e, f } = g.getTransform();
  const left = Math.max(0, Math.floor(x * a + e));
  const top = Math.max(0, Math.floor(y * d + f));
  const right = Math.min(g.canvas.width, Math.ceil((x + width) * a + e));
  const bottom = Math.min(g.canvas.height, Math.ceil((y + height) * d + f));
  return { left, top, wide: right - left, high: bottom - top };
}

interface Laid {
  opacity?: number;
  blend?: GlobalCompositeOperation;
}

/** Draws a part of the page by itself, then lays it over the page as a whole. */
export function drawApart(
  g: Context2D,
  area: Area,
  draw: (layer: Context2D) => void,
  { opacity = 1, blend = 'source-over' }: Laid,
): void {
  const { left, top, wide, high } = pixelsUnder(g, area);
  if (wide <= 0 || high <= 0) return;
  // It has the canvas's own pixels, so that nothing gets soft on its way there.
  const layer = layerLike(g, wide, high);
  layer.setTransform(new DOMMatrix([1, 0, 0, 1, -left, -top]).multiply(g.getTransform()));
  draw(layer);
  g.save();
  g.resetTransform();
  g.globalAlpha = opacity;
  g.globalCompositeOperation = blend;
  g.drawImage(layer.canvas, left, top);
  g.restore();
}
