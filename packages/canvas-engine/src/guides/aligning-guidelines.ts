import { pageFrame } from '../page/arrange.ts';
import type { SceneCanvas } from '../contracts.ts';
import { type Axis, type Line, sharedLines, type Stops, stopsOf, wayToStop } from './alignment.ts';
import { boxOnPage, moveOnPage, neighboursOf, oncePerDrag } from './neighbours.ts';
import { snappedAxes } from './snapped-axes.ts';
import { clearTopLayer, drawGuide, passingGuides } from './top-layer.ts';

/** Screen pixels within which a dragged object is drawn to a line. */
export const aligningLineMargin = 4;

/** What a dragged object can line up with. */
export const stopsAround = oncePerDrag((canvas, target): Record<'x' | 'y', Stops> => {
  const others = neighboursOf(canvas, target);
  const page = pageFrame(canvas);
  return { x: stopsOf(others, page, 'x'), y: stopsOf(others, page, 'y') };
});

/** A line across an axis, as a guide on the page. */
export const guideAt = (canvas: SceneCanvas, { at, from, to }: Line, axis: Axis): (() => void) =>
  axis === 'x'
    ? () => drawGuide(canvas, { x: at, y: from }, { x: at, y: to })
    : () => drawGuide(canvas, { x: from, y: at }, { x: to, y: at });

/** Snaps a dragged object to the edges and middles of others, and shows where it lines up. */
export function initAligningGuidelines(canvas: SceneCanvas): void {
  clearTopLayer(canvas);
  const show = passingGuides(canvas);
  canvas.on('object:moving', (move) => {
    if (!canvas._currentTransform) return;
    const { target } = move;
    const stops = stopsAround(canvas, target);
    const reach = aligningLineMargin / canvas.getZoom();
    const taken = snappedAxes(move);
    const box = boxOnPage(target);
    const x = taken.x ? undefined : wayToStop(box, stops.x, 'x', reach);
    const y = taken.y ? undefined : wayToStop(box, stops.y, 'y', reach);
    if (x || y) moveOnPage(target, x ?? 0, y ?? 0);
    const placed = { ...box, left: box.left + (x ?? 0), top: box.top + (y ?? 0) };
    const upright = x === undefined ? [] : sharedLines(placed, stops.x, 'x');
    const level = y === undefined ? [] : sharedLines(placed, stops.y, 'y');
    show([
      ...upright.map((line) => guideAt(canvas, line, 'x')),
      ...level.map((line) => guideAt(canvas, line, 'y')),
    ]);
    Object.assign(taken, { x: taken.x || x !== undefined, y: taken.y || y !== undefined });
  });
}
