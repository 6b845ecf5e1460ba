import { isPath, type SceneObject } from '@vantelle/canvas-engine';
import { Point, util, type Path, type TMat2D } from '@vantelle/canvas-engine/scene';
import { step } from '@vantelle/design-format/ink/path-text';
import { between, dist, type Place } from '@vantelle/design-format/ink/points';
import { drawingOf } from './drawing-record.ts';

/** A point of a curve, with the ends of its handles: where the line comes from, and where it goes. One without a handle lies on the point. */
export interface CurveNode {
  point: Place;
  before: Place;
  after: Place;
}

/** A finished curve as it is shaped point by point, in the path's own units. */
export interface CurveShape {
  nodes: readonly CurveNode[];
  isClosed: boolean;
}

export type CurvePart = keyof CurveNode;

/** Nearer than this, a handle's end lies on its point. */
const ON_POINT = 0.01;
/** Nearer than this, a closed curve ends where it began. */
const SAME = 0.5;
/** Handles that point away from each other but for this sine make one line. */
const STRAIGHT = 0.02;

/** A file from elsewhere may say of any line that it is a curve: this many handles can still be told apart and drawn. */
const MOST_POINTS = 500;

/** From a path's own units to the page. */
export const pathToPage = (path: Path): TMat2D =>
  util.multiplyTransformMatrices(path.calcTransformMatrix(), [
    ...([1, 0, 0, 1] as const),
    -path.pathOffset.x,
    -path.pathOffset.y,
  ]);

/** The points of a curve that was placed point by point; null for anything else, and for one that was repeated or rubbed apart. */
export function curveShapeOf(element: SceneObject): CurveShape | null {
  const drawing = drawingOf(element);
  if (!isPath(element) || drawing?.pen !== 'curve' || drawing.mirror) return null;
  const path = element.path as readonly (readonly [string, ...number[]])[];
  if (path[0]?.[0] !== 'M') return null;
  const isClosed = path.at(-1)![0] === 'Z';
  const pieces = path.slice(1, isClosed ? -1 : undefined);
  if (!pieces.length || pieces.length > MOST_POINTS || !pieces.every(isCurve)) return null;
  const [, x, y] = path[0] as [string, number, number];
  const nodes = [nodeAt({ x, y })];
  for (const [, x1, y1, x2, y2, endX, endY] of pieces as [string, ...Six][]) {
    nodes.at(-1)!.after = { x: x1, y: y1 };
    nodes.push({ ...nodeAt({ x: endX, y: endY }), before: { x: x2, y: y2 } });
  }
  return isClosed ? joined(nodes) : { nodes, isClosed };
}

const isCurve = ([command, ...places]: readonly [string, ...unknown[]]): boolean =>
  command === 'C' && places.length === 6 && places.every(Number.isFinite);

type Six = [number, number, number, number, number, number];

const nodeAt = (point: Place): CurveNode => ({ point, before: point, after: point });

/** A closed line comes back to its first point. */
function joined(nodes: readonly CurveNode[]): CurveShape | null {
  const first = nodes[0]!;
  const last = nodes.at(-1)!;
  if (nodes.length < 4 || dist(first.point, last.point) > SAME) return null;
  return { nodes: [{ ...first, before: last.before }, ...nodes.slice(1, -1)], isClosed: true };
}

export function curveShapeData({ nodes, isClosed }: CurveShape): string {
  const ends = isClosed ? [...nodes.slice(1), nodes[0]!] : nodes.slice(1);
  const pieces = ends.map(({ before, point }, index) => step('C', nodes[index]!.after, before, point));
  return [step('M', nodes[0]!.point), ...pieces, ...(isClosed ? ['Z'] : [])].join(' ');
}

export const hasHandle = (node: CurveNode, side: 'before' | 'after'): boolean =>
  dist(node.point, node[side]) > ON_POINT;

/** Where on the page the handles of a curve end; none for anything else. */
export function curveEnds(element: SceneObject): Place[] {
  const matrix = isPath(element) && pathToPage(element);
  const nodes = (matrix && curveShapeOf(element)?.nodes) || [];
  return nodes.flatMap(({ before, after }) =>
    [before, after].map(({ x, y }) => new Point(x, y).transform(matrix as TMat2D)),
  );
}

/** The line goes through the point without a corner. */
function isSmooth({ point, before, after }: CurveNode): boolean {
  const from = dist(before, point);
  const to = dist(point, after);
  if (from <= ON_POINT || to <= ON_POINT) return false;
  const [inX, inY, outX, outY] = [
    ...[(point.x - before.x) / from, (point.y - before.y) / from],
    ...[(after.x - point.x) / to, (after.y - point.y) / to],
  ] as [number, number, number, number];
  return inX * outX + inY * outY > 0 && Math.abs(inX * outY - inY * outX) < STRAIGHT;
}

const change = (shape: CurveShape, index: number, node: CurveNode): CurveShape => ({
  ...shape,
  nodes: shape.nodes.with(index, node),
});

/** Takes a point with its handles to another place, or the end of a handle alone. A smooth point stays smooth. */
export function moveCurvePart(shape: CurveShape, index: number, part: CurvePart, to: Place): CurveShape {
  const node = shape.nodes[index]!;
  const { point } = node;
  if (part === 'point') {
    const shifted = ({ x, y }: Place): Place => ({ x: x + to.x - point.x, y: y + to.y - point.y });
    return change(shape, index, { point: to, before: shifted(node.before), after: shifted(node.after) });
  }
  const moved = { ...node, [part]: to };
  const length = dist(point, to);
  if (isSmooth(node) && length > ON_POINT) {
    const other = part === 'before' ? 'after' : 'before';
    moved[other] = between(point, to, -dist(point, node[other]) / length);
  }
  return change(shape, index, moved);
}

/** Makes a round point sharp, and a sharp one round; null where that has no direction. */
export function toggleCurvePoint(shape: CurveShape, index: number): CurveShape | null {
  const { nodes, isClosed } = shape;
  const node = nodes[index]!;
  const { point } = node;
  if (hasHandle(node, 'before') || hasHandle(node, 'after')) return change(shape, index, nodeAt(point));
  const previous = nodes[index - 1] ?? (isClosed ? nodes.at(-1) : undefined);
  const next = nodes[index + 1] ?? (isClosed ? nodes[0] : undefined);
  const from = previous?.point ?? point;
  const to = next?.point ?? point;
  const length = dist(from, to);
  if (length <= ON_POINT) return null;
  const along = (way: number): Place => ({
    x: point.x + ((to.x - from.x) / length) * way,
    y: point.y + ((to.y - from.y) / length) * way,
  });
  return change(shape, index, {
    point,
    before: along(-dist(point, from) / 3),
    after: along(dist(point, to) / 3),
  });
}
