import { pageSize } from '../maths.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { Transform } from '../scene.ts';
import { aligningLineMargin, guideAt, stopsAround } from './aligning-guidelines.ts';
import { type Axis, edgeOf, type Line, sharedLine, wayOfEdge } from './alignment.ts';
import { boxOnPage } from './neighbours.ts';
import { guidesNear } from './page-guides.ts';
import { clearTopLayer, passingGuides } from './top-layer.ts';

const AXES = {
  x: { origin: 'originX', scale: 'scaleX', length: 'width', sides: ['l', 'r'], first: 'left' },
  y: { origin: 'originY', scale: 'scaleY', length: 'height', sides: ['t', 'b'], first: 'top' },
} as const;

/** The edge that a handle drags along an axis: the one across from what stands still. */
function draggedEdge({ corner, ...transform }: Transform, axis: Axis): 'start' | 'end' | null {
  const { origin, sides, first } = AXES[axis];
  if (!sides.some((side) => corner.includes(side))) return null;
  if (transform[origin] === 'center') return corner.includes(sides[0]) ? 'start' : 'end';
  return transform[origin] === first ? 'end' : 'start';
}

/** The middle of the page, as a line across it. */
function middleOf(canvas: SceneCanvas, axis: Axis): Line {
  const { width, height } = pageSize(canvas);
  return axis === 'x' ? { at: width / 2, from: 0, to: height } : { at: height / 2, from: 0, to: width };
}

interface Snap {
  axis: Axis;
  /** How far the edge has to move. */
  way: number;
  /** How much longer that makes the object. */
  growth: number;
  lines: Line[];
}

/** Where the dragged edge comes to lie on the edges of others, on the middle of the page, or on a guide. */
function snapOf(canvas: SceneCanvas, target: SceneObject, transform: Transform, axis: Axis): Snap[] {
  const side = draggedEdge(transform, axis);
  if (!side) return [];
  const edge = edgeOf(boxOnPage(target), axis, side);
  const reach = aligningLineMargin / canvas.getZoom();
  const others = stopsAround(canvas, target)[axis].edges;
  const middle = middleOf(canvas, axis);
  const [way] = [others, [middle], ...guidesNear(canvas, axis, edge.at).map((guide) => [guide])]
    .flatMap((stops) => wayOfEdge(edge, stops, reach) ?? [])
    .toSorted((one, other) => Math.abs(one) - Math.abs(other));
  if (way === undefined) return [];
  const placed = { ...edge, at: edge.at + way };
  const growth = (side === 'end' ? way : -way) * (transform[AXES[axis].origin] === 'center' ? 2 : 1);
  return [{ axis, way, growth, lines: [...sharedLine(placed, others), ...sharedLine(placed, [middle])] }];
}

/** Makes an object longer along an axis; what stands still in the drag stays where it is. */
function grow(target: SceneObject, transform: Transform, { axis, growth }: Snap): void {
  const { scale, length } = AXES[axis];
  const { originX, originY, action } = transform;
  const still = target.getPositionByOrigin(originX, originY);
  const before = boxOnPage(target)[length] - (target.strokeUniform ? target.strokeWidth : 0);
  const factor = (before + growth) / before;
  if (!(factor > 0) || !Number.isFinite(factor)) return;
  const both = { scaleX: target.scaleX * factor, scaleY: target.scaleY * factor };
  if (action === 'resizing') target.set({ [length]: target[length] * factor });
  else target.set(action === 'scale' ? both : { [scale]: both[scale] });
  target.setPositionByOrigin(still, originX, originY);
  target.setCoords();
}

/** Snaps the edges that a handle drags to what they nearly line up with, and shows where they do. */
export function initResizingGuidelines(canvas: SceneCanvas): void {
  clearTopLayer(canvas);
  const show = passingGuides(canvas);
  const snap = ({ target, transform }: { target: SceneObject; transform?: Transform }): void => {
    const isUpright = target.angle % 360 === 0 && !target.skewX && !target.skewY;
    if (!transform || !canvas._currentTransform || !isUpright) return;
    // A corner keeps the proportions, so only one of its edges can be where it wants.
    const [best] = (['x', 'y'] as const)
      .flatMap((axis) => snapOf(canvas, target, transform, axis))
      .toSorted((one, other) => Math.abs(one.way) - Math.abs(other.way));
    if (!best) return;
    if (best.way) grow(target, transform, best);
    show(best.lines.map((line) => guideAt(canvas, line, best.axis)));
  };
  canvas.on('object:scaling', snap);
  canvas.on('object:resizing', snap);
}
