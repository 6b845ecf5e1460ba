import { clamp, type RevealMask } from '@vantelle/design-format/video/index';
import type { MaskFrame, PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { boxShape, cut, trace } from './polygons.ts';

/** Makes a corner of the box the origin, with the box to its right and below. */
function toCorner(g: Context2D, corner: string, { w, h }: MaskFrame): void {
  const isRight = corner.endsWith('r');
  const isBottom = corner.startsWith('b');
  g.transform(isRight ? -1 : 1, 0, 0, isBottom ? -1 : 1, isRight ? w : 0, isBottom ? h : 0);
}

/** Where the page is folded, as the way from the corner of what is drawn, and how wide its roll is. */
function fold({ size }: RevealMask, k: number, { w, h, pad }: MaskFrame): { at: number; roll: number } {
  return { at: (k * (w + h + 4 * pad)) / Math.SQRT2, roll: clamp(size, 0.05, 0.3) * Math.max(w, h) };
}

/** Traces what lies between two distances from the corner. */
function band(g: Context2D, { w, h, pad }: MaskFrame, from: number, until: number): void {
  const whole = boxShape(-pad, -pad, w + 2 * pad, h + 2 * pad);
  const near = cut(whole, 1, 1, until * Math.SQRT2 - 2 * pad);
  trace(g, cut(near, -1, -1, 2 * pad - from * Math.SQRT2));
}

/** The page shows from its corner up to the fold. */
export const curl: PaintMask = (g, mask, k, frame) => {
  toCorner(g, mask.corner, frame);
  band(g, frame, -1, fold(mask, k, frame).at);
  g.fill();
};

/** A gradient along the diagonal. */
function across(g: Context2D, pad: number, from: number, until: number, colours: [number, string][]): void {
  const [start, end] = [from, until].map((at) => at / Math.SQRT2 - pad) as [number, number];
  const fill = g.createLinearGradient(start, start, end, end);
  for (const [at, colour] of colours) fill.addColorStop(at, colour);
  g.fillStyle = fill;
}

const PAPER: [number, string][] = [
  [0, '#b9b4a9'],
  [0.35, '#f4f1ea'],
  [0.6, '#ffffff'],
  [1, '#a8a296'],
];

/** The rolled rest of the page, and its shadow on what shows. */
export const drawRoll: PaintMask = (g, mask, k, frame) => {
  const { at, roll } = fold(mask, k, frame);
  toCorner(g, mask.corner, frame);
  g.globalCompositeOperation = 'source-atop';
  across(g, frame.pad, at - roll / 2, at, [
    [0, 'rgba(0, 0, 0, 0)'],
    [1, 'rgba(0, 0, 0, 0.32)'],
  ]);
  band(g, frame, at - roll / 2, at);
  g.fill();
  g.globalCompositeOperation = 'source-over';
  across(g, frame.pad, at, at + roll, PAPER);
  band(g, frame, at, at + roll);
  g.fill();
};
