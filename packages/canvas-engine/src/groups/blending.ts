import type { SceneObject } from '../contracts.ts';
import type { Group } from '../scene.ts';

/** Whether an object, or something in it, blends with what lies below it. */
export const blends = (object: SceneObject): boolean =>
  object.globalCompositeOperation !== 'source-over' ||
  (object.isType('group') && (object as Group).getObjects().some(blends));

/** Lets objects that come into a group blend with the page as they did. What blended in it before stays as it was seen. */
export function blendThrough(
  group: Group & SceneObject,
  coming: readonly SceneObject[],
  heldBlended = group.getObjects().some((member) => !coming.includes(member) && blends(member)),
): void {
  if (!heldBlended && coming.some(blends)) group.qtvStyles = { ...group.qtvStyles, blendsThrough: true };
}
