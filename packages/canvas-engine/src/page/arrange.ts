import type { Alignment, SceneObject } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { type StaticCanvas, type TBBox, util } from '../scene.ts';

/** An upright box. */
export type Box = TBBox;

/** The page as a box in page units. */
export const pageFrame = (canvas: StaticCanvas): Box => ({ left: 0, top: 0, ...pageSize(canvas) });

/** How far a box has to move so that it stands at this edge or centre of a frame. Any other name moves nothing. */
export function wayTo(alignment: Alignment, box: Box, frame: Box): { x: number; y: number } {
  const x = {
    left: frame.left - box.left,
    centre: frame.left + frame.width / 2 - (box.left + box.width / 2),
    right: frame.left + frame.width - (box.left + box.width),
  };
  const y = {
    top: frame.top - box.top,
    centre: frame.top + frame.height / 2 - (box.top + box.height / 2),
    bottom: frame.top + frame.height - (box.top + box.height),
  };
  const ways: Record<Alignment, [number, number]> = {
    left: [x.left, 0],
    right: [x.right, 0],
    top: [0, y.top],
    bottom: [0, y.bottom],
    horizontal_center: [x.centre, 0],
    vertical_center: [0, y.centre],
    center_both: [x.centre, y.centre],
  };
  const [across, down] = ways[alignment] ?? [0, 0];
  return { x: across, y: down };
}

/** The upright box around an object, turned or not, in the coordinates of the selection or group that holds it. */
export function boxInGroup(object: SceneObject): Box {
  const toGroup = util.invertTransform(object.group?.calcTransformMatrix() ?? [1, 0, 0, 1, 0, 0]);
  return util.makeBoundingBoxFromPoints(object.getCoords().map((corner) => corner.transform(toGroup)));
}

/** Moves an object by a way in the coordinates of what holds it, whatever its origin. */
export function moveBy(object: SceneObject, { x, y }: { x: number; y: number }): void {
  object.set({ left: object.left + x, top: object.top + y });
  object.setCoords();
}
