/*
 * Turns a curve's nodes into handles on the page, and drags of them back into a changed shape in
 * the path's own units. Both ways use one matrix, taken when the handles are made. Elements that
 * give no curve shape get no handles.
 */
import { Point, util, type Path } from '@vantelle/canvas-engine/scene';
import {
  curveShapeOf,
  hasHandle,
  moveCurvePart,
  pathToPage,
  toggleCurvePoint,
  type CurvePart,
} from '../../page/drawings/curve-shape.ts';
import type { Place } from '../board.ts';
import type { FindHandles, Handle } from './handle.ts';
import { Curves } from '../../page/drawings/curves.ts';

const HINTS: Readonly<Record<CurvePart, string>> = {
  point: 'Drag to move this point; double-click to make it sharp or round',
  before: 'Drag to bend the line here',
  after: 'Drag to bend the line here',
};

/** The points of a curve that was placed point by point, and the ends of their handles. */
export const curveHandles: FindHandles = (page, element) => {
  const shape = curveShapeOf(element);
  if (!shape) return null;
  const curve = element as Path;
  const matrix = pathToPage(curve);
  const onPage = ({ x, y }: Place): Place => new Point(x, y).transform(matrix);
  const toPath = util.invertTransform(matrix);

  const handleOf = (index: number, part: CurvePart): Handle => ({
    ...onPage(shape.nodes[index]![part]),
    id: `${part} ${index}`,
    hint: HINTS[part],
    look: part === 'point' ? 'anchor' : 'handle',
    // The shape's units stay where they are on the page, whatever becomes of the curve meanwhile.
    grab: () => (to, how) => {
      // Each step starts from the shape as it was when the handles were made, not from the step
      // before, so moves do not pile up.
      const place = new Point(to.x, to.y).transform(toPath);
      page.use(Curves).setCurveShape(curve, moveCurvePart(shape, index, part, place), how);
    },
    ...(part === 'point' && {
      double: () => {
        const toggled = toggleCurvePoint(shape, index);
        // Where toggling gives no shape, the curve stays untouched.
        if (toggled) page.use(Curves).setCurveShape(curve, toggled);
      },
    }),
  });

  // Sides without a handle are left out. Each remaining one keeps its node's place, from which its
  // line is drawn.
  const bends = shape.nodes.flatMap((node, index) =>
    (['before', 'after'] as const)
      .filter((side) => hasHandle(node, side))
      .map((side) => ({ handle: handleOf(index, side), point: onPage(node.point) })),
  );
  return {
    handles: [
      ...shape.nodes.map((_, index) => handleOf(index, 'point')),
      ...bends.map(({ handle }) => handle),
    ],
    lines: bends.map(({ handle, point }) => [point, handle] as const),
  };
};
