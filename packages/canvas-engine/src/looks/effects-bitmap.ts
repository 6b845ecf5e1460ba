import type { PictureEffects } from '../contracts.ts';
import { gradientLine } from '../maths.ts';
import { Color } from '../scene.ts';

export interface Outline {
  width: number;
  color: string;
}

/** What is painted over a picture and around it. */
export interface PictureLook extends PictureEffects {
  /** Outlines below the first one. */
  layers?: Outline[];
}

/** How far a picture's outline reaches beyond it: as far as that of a shape with the same width. */
export const strokeOutward = (width: number): number => width / 2;

export type Draw = (context: CanvasRenderingContext2D) => void;

/** An object with the room for its outline, and the bitmap that shows it. */
export interface EffectsFrame {
  /** In object units, the outline's reach on both sides included. */
  width: number;
  height: number;
  reach: number;
  /** Pixels for each object unit. */
  resolution: number;
  across: number;
  down: number;
}

interface Bitmap {
  canvas: HTMLCanvasElement;
  context: CanvasRenderingContext2D;
}

/** A new drawing surface of this many pixels. */
export function canvasOf(width: number, height: number): Bitmap {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  return { canvas, context: canvas.getContext('2d')! };
}

/** What `draw` draws about the point 0, 0, with a gradient over it and outlines around it, the first at the bottom. */
export function renderEffects(
  frame: EffectsFrame,
  gradient: PictureLook['gradient'],
  outlines: readonly Outline[],
  draw: Draw,
): HTMLCanvasElement {
  const base = drawBase(frame, draw);
  if (gradient) layGradient(base.context, frame, gradient);
  if (outlines.length === 0) return base.canvas;
  const outlined = renderOutlines(base.canvas, frame, outlines);
  outlined.context.drawImage(base.canvas, 0, 0);
  return outlined.canvas;
}

export function drawBase({ width, height, resolution, across, down }: EffectsFrame, draw: Draw): Bitmap {
  const base = canvasOf(across, down);
  const x = (width / 2) * resolution;
  const y = (height / 2) * resolution;
  base.context.setTransform(resolution, 0, 0, resolution, x, y);
  base.context.save();
  draw(base.context);
  base.context.restore();
  return base;
}

/** Paints a gradient where there are pixels, over them or, with "source-in", in their place. */
export function layGradient(
  context: CanvasRenderingContext2D,
  frame: EffectsFrame,
  gradient: NonNullable<PictureLook['gradient']>,
  operation: 'source-atop' | 'source-in' = 'source-atop',
): void {
  const width = frame.width - 2 * frame.reach;
  const height = frame.height - 2 * frame.reach;
  context.save();
  context.globalCompositeOperation = operation;
  context.globalAlpha = gradient.opacity;
  context.fillStyle = gradientFor(context, gradient, width, height);
  context.fillRect(-width / 2, -height / 2, width, height);
  context.restore();
}

/** The silhouette of a bitmap, grown once for each outline and in its colour. */
export function renderOutlines(
  shape: HTMLCanvasElement,
  { resolution }: EffectsFrame,
  outlines: readonly Outline[],
): Bitmap {
  const out = canvasOf(shape.width, shape.height);
  for (const outline of outlines) {
    const colour = new Color(outline.color);
    const grown = grow(shape, strokeOutward(outline.width) * resolution);
    // The copies that it is made of overlap: colour and opacity count for all of them together.
    grown.context.globalCompositeOperation = 'source-in';
    grown.context.fillStyle = `rgb(${colour.getSource().slice(0, 3).join(' ')})`;
    grown.context.fillRect(0, 0, shape.width, shape.height);
    out.context.globalAlpha = colour.getAlpha();
    out.context.drawImage(grown.canvas, 0, 0);
  }
  out.context.globalAlpha = 1;
  return out;
}

/** A copy of a bitmap whose shape reaches further by this many pixels on every side. */
function grow(shape: HTMLCanvasElement, reach: number): Bitmap {
  const { width, height } = shape;
  let [grown, next] = [canvasOf(width, height), canvasOf(width, height)];
  grown.context.drawImage(shape, 0, 0);
  // Each ring of copies is no wider than the shape has become, so that thin lines leave no gaps.
  for (let done = 0, radius = 1; done < reach; done += radius, radius *= 2) {
    radius = Math.min(radius, reach - done);
    next.context.clearRect(0, 0, width, height);
    next.context.drawImage(grown.canvas, 0, 0);
    const copies = Math.min(48, Math.max(12, Math.ceil(3 * radius)));
    for (let copy = 0; copy < copies; copy++) {
      const angle = (copy / copies) * 2 * Math.PI;
      next.context.drawImage(grown.canvas, Math.cos(angle) * radius, Math.sin(angle) * radius);
    }
    [grown, next] = [next, grown];
  }
  return grown;
}

/** A gradient over a picture of this size, in the frame that has its middle at 0, 0. */
export function gradientFor(
  context: CanvasRenderingContext2D,
  { style, start, middle, end, angle, stops }: NonNullable<PictureLook['gradient']>,
  width: number,
  height: number,
): CanvasGradient {
  const isLinear = style === 'linear' || style === 'linear_3_colors';
  const { x1, y1, x2, y2 } = gradientLine(angle, width, height);
  const x = width / 2;
  const y = height / 2;
  const gradient = isLinear
    ? context.createLinearGradient(x1 - x, y1 - y, x2 - x, y2 - y)
    : context.createRadialGradient(0, 0, width, 0, 0, Math.max(0, (angle * width) / 360));
  // The browser refuses a colour that it can't read, and all of the page would stay undrawn.
  const three = { 0: start, ...(style === 'linear_3_colors' && { 0.5: middle }), 1: end };
  for (const [place, colour] of Object.entries<string>(stops ?? three))
    gradient.addColorStop(Number(place), new Color(colour).toRgba());
  return gradient;
}
