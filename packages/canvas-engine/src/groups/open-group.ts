import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { blends, blendThrough } from './blending.ts';
import { type Group, type LayoutStrategy, util } from '../scene.ts';

/** A group whose members lie on the page by themselves, so that people can work on each. */
export interface OpenGroup {
  /** Empty; it keeps the place, the turn and everything else that the group had. */
  group: Group & SceneObject;
  members: SceneObject[];
  /** What lay right below the group. */
  below: SceneObject | undefined;
  /** Whether something in it blended already, and stays as it was seen. */
  heldBlended: boolean;
}

const PLACE = [
  ...['left', 'top', 'angle', 'scaleX', 'scaleY', 'skewX', 'skewY', 'flipX', 'flipY'],
  ...['width', 'height', 'group', 'parent'],
] as const;

/** Takes a note of an object's place, and answers what puts it back there. */
function keepPlace(object: SceneObject): () => void {
  const place = Object.fromEntries(PLACE.map((key) => [key, object[key as keyof SceneObject]]));
  return () => void Object.assign(object, place);
}

const onCanvas = (stack: readonly SceneObject[], { members }: OpenGroup): SceneObject[] =>
  stack.filter((object) => members.includes(object));

/** The place in the stack for the closed group: where it lay, or else where its lowest member lies. */
function placeOf(stack: readonly SceneObject[], { below, members }: OpenGroup): number {
  const others = stack.filter((object) => !members.includes(object));
  if (!below) return 0;
  if (others.includes(below)) return others.indexOf(below) + 1;
  return stack.findIndex((object) => members.includes(object));
}

/** Lays a group's members on the page, where the group lay. */
export function openGroup(canvas: SceneCanvas, group: Group & SceneObject): OpenGroup {
  const at = canvas.getObjects().indexOf(group);
  const below = canvas.getObjects()[at - 1];
  canvas.remove(group);
  const members = group.removeAll() as SceneObject[];
  canvas.insertAt(at, ...members);
  return { group, members, below, heldBlended: members.some(blends) };
}

/** Makes one group of the members again; null when none is left. */
export function closeGroup(canvas: SceneCanvas, open: OpenGroup): SceneObject | null {
  const stack = canvas.getObjects();
  const members = onCanvas(stack, open);
  if (members.length === 0) return null;
  const at = placeOf(stack, open);
  canvas.remove(...members);
  blendThrough(open.group, members, open.heldBlended);
  open.group.add(...members);
  canvas.insertAt(at, open.group);
  return open.group;
}

/** Puts the members into their group for a moment, without anybody hearing of it; answers the way back. */
function fill(canvas: SceneCanvas, open: OpenGroup): () => void {
  const { group } = open;
  const stack = canvas._objects;
  const members = onCanvas(stack, open);
  if (members.length === 0) return () => {};
  blendThrough(open.group, members, open.heldBlended);
  const back = [group, ...members].map(keepPlace);
  const toGroup = util.invertTransform(group.calcOwnMatrix());
  for (const member of members) {
    const place = util.multiplyTransformMatrices(toGroup, member.calcTransformMatrix());
    Object.assign(member, { group, parent: group });
    util.applyTransformToObject(member, place);
  }
  group._objects = members;
  fitBox(group, members);
  canvas._objects = stack
    .filter((object) => !members.includes(object))
    .toSpliced(placeOf(stack, open), 0, group);
  return () => {
    canvas._objects = stack;
    group._objects = [];
    for (const putBack of back) putBack();
  };
}

/** Sizes a group to its members as the library does when they join it. */
function fitBox(group: Group, members: SceneObject[]): void {
  type Context = Parameters<LayoutStrategy['calcBoundingBox']>[1];
  const context = { type: 'added', target: group } as Context;
  const { center, size } = group.layoutManager.strategy.calcBoundingBox(members, context)!;
  const way = group.getRelativeCenterPoint().subtract(center);
  const shift = way.transform(util.invertTransform(group.calcOwnMatrix()), true);
  for (const member of members)
    Object.assign(member, { left: member.left + shift.x, top: member.top + shift.y });
  Object.assign(group, { width: size.x, height: size.y });
  group.setPositionByOrigin(center, 'center', 'center');
}

/** Reads a canvas as if its open groups were closed. The innermost comes last. */
export function withGroupsClosed<Result>(
  canvas: SceneCanvas,
  open: readonly OpenGroup[],
  read: () => Result,
): Result {
  const back = open.toReversed().map((each) => fill(canvas, each));
  try {
    return read();
  } finally {
    for (const putBack of back.toReversed()) putBack();
  }
}
