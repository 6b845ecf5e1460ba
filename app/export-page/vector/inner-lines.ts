import { inherited } from '../svg/run-style.ts';
import { isHollow, isOutlined } from './cut-once.ts';
import { matrixTo } from './drawing.ts';
import { moved, pathSegments } from './path-segments.ts';
import { shapePath } from './shape-path.ts';
import { attempt, type Loops, type Outliner, segmentData } from './united-outlines.ts';

/** An outline of more curves would take too long to unite. */
const MOST_CURVES = 5000;

/** The share of an outline's length that rounding may take away. */
const ROUNDING = 0.0001;

/** Pixels along the longer side of outlines that are compared. */
const SIDE = 600;

/** Whether two outlines fill the same: uniting sometimes loses a part or a hole. */
function fillAlike(one: Loops, other: Loops): boolean {
  const { left, top, width, height } = one.bounds;
  const scale = SIDE / Math.max(width, height);
  const [first, second] = [one, other].map(({ pathData, fillRule }) => {
    const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
    const context = canvas.getContext('2d', { willReadFrequently: true })!;
    context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
    context.fill(new Path2D(pathData), fillRule as CanvasFillRule);
    return context.getImageData(0, 0, canvas.width, canvas.height).data;
  });
  return first!.every((value, at) => Math.abs(value - second![at]!) < 200);
}

/**
 * The outline of a shape whose own loops lie on each other, as the letters of a logo often do, without the lines that run
 * through its colour. None for a shape that has no such lines, or whose border shows them.
 */
export function withoutInnerLines(
  root: Element,
  shape: Element,
  { read, unite }: Outliner,
): string | undefined {
  // The letters of a text are united already.
  const isPlain = shape.matches('path, polygon, polyline') && !shape.closest('[data-part]');
  if (!isPlain || isHollow(shape) || isOutlined(shape)) return undefined;
  return attempt(() => {
    // In its own units, edges that lie on each other do so exactly, however it is turned.
    const [data, fillRule] = [shapePath(shape) ?? '', inherited(shape, 'fill-rule')];
    const drawn = read(data, fillRule);
    for (const loop of drawn.children) (loop as paper.Path).closed = true;
    if (drawn.curves.length > MOST_CURVES) return undefined;
    const outline = unite(data, fillRule);
    const united = read(outline, fillRule);
    const isShorter = united.length < drawn.length * (1 - ROUNDING);
    if (!outline || !isShorter || !fillAlike(drawn, united)) return undefined;
    return segmentData(moved(pathSegments(outline), matrixTo(root, shape)));
  }, undefined);
}
