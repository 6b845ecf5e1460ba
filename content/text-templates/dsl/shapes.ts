import type { Block, LaidOutElement } from './block.ts';
import { INK } from './text.ts';

type Looks = 'radius' | 'stroke' | 'shadow' | 'gradient' | 'rotation' | 'opacity' | 'points' | 'inner';

/** The looks of a shape. `fill: null` leaves it hollow. */
export type ShapeOptions = Pick<LaidOutElement, 'fill' | Looks>;

/** An outline, for texts and shapes. */
export const line = (color: string, width: number): { color: string; width: number } => ({ color, width });

/** One shape. Any kind but "rect", "ellipse" and the outlines is drawn as a star. */
export function shape(kind: string, width: number, height: number, options: ShapeOptions = {}): Block {
  const { fill = INK, gradient, ...looks } = options;
  const chosen = Object.entries({ gradient, ...looks }).filter(([, value]) => value !== undefined);
  const element = { kind, x: 0, y: 0, width, height, fill: gradient?.stops[0]?.color ?? fill };
  return { width, height, elements: [{ ...element, ...Object.fromEntries(chosen) }] };
}

export const rect = (width: number, height: number, options?: ShapeOptions): Block =>
  shape('rect', width, height, options);

export const ellipse = (width: number, height: number, options?: ShapeOptions): Block =>
  shape('ellipse', width, height, options);

export const circle = (across: number, options?: ShapeOptions): Block => ellipse(across, across, options);

export const shield = (width: number, height: number, options?: ShapeOptions): Block =>
  shape('shield', width, height, options);

export const heart = (across: number, options?: ShapeOptions): Block =>
  shape('heart', across, across * 0.93, options);

/** Pointed at both ends, upright. */
export const leaf = (width: number, height: number, options?: ShapeOptions): Block =>
  shape('leaf', width, height, options);

/** A drop of rain, or a flame. */
export const drop = (width: number, height: number, options?: ShapeOptions): Block =>
  shape('drop', width, height, options);

/** A triangle that stands on its foot. */
export const triangle = (width: number, height: number, fill: string): Block =>
  shape('triangle', width, height, { fill });

export const star = (across: number, fill: string): Block => shape('star', across, across, { fill });

/** Four thin points. */
export const sparkle = (across: number, fill: string): Block =>
  shape('sparkle', across, across, { fill, points: 4, inner: 0.3 });

/** A star of many points: a scalloped seal with 24 and 0.9, a bang with 8 and 0.22. */
export const burstShape = (across: number, fill: string, points = 16, inner = 0.8): Block =>
  shape('burst', across, across, { fill, points, inner });

/** A square on its point. */
export function lozenge(across: number, options?: ShapeOptions): Block {
  const side = across / Math.SQRT2;
  const { elements } = rect(side, side, { ...options, rotation: 45 });
  const edge = (across - side) / 2;
  return { width: across, height: across, elements: elements.map((each) => ({ ...each, x: edge, y: edge })) };
}

/** A small ornament. */
export const diamond = (across: number, fill: string): Block => lozenge(across, { fill });

/** A level bar. */
export const rule = (length: number, thickness: number, fill: string): Block =>
  rect(length, thickness, { fill });

/** An upright bar. */
export const vrule = (length: number, thickness: number, fill: string): Block =>
  rect(thickness, length, { fill });

/** A bar with round ends from one point to another, as part of a larger drawing. */
function bar([x1, y1]: number[], [x2, y2]: number[], thickness: number, fill: string): LaidOutElement {
  const right = x2! - x1!;
  const down = y2! - y1!;
  const width = Math.hypot(right, down) + thickness * 0.6;
  const rotation = (Math.atan2(down, right) * 180) / Math.PI;
  const [element] = rect(width, thickness, { fill, radius: thickness / 2, rotation }).elements;
  return { ...element!, x: (x1! + x2! - width) / 2, y: (y1! + y2! - thickness) / 2 };
}

/** A check mark. */
export function tick(across: number, fill = INK): Block {
  const [start, foot, end] = [
    [0.14, 0.54],
    [0.4, 0.78],
    [0.86, 0.24],
  ].map((point) => point.map((share) => share * across));
  const strokes = [bar(start!, foot!, across * 0.15, fill), bar(foot!, end!, across * 0.15, fill)];
  return { width: across, height: across, elements: strokes };
}
