import type { SceneObject } from '../contracts.ts';
import { Canvas, Group, hook } from '../scene.ts';

/**
 * The scene library takes a mirrored object that enters or leaves a group, or a choice of several, for one that is mirrored
 * the other way and turned by half. It looks the same, but people would read another turn, and what is tied to the object
 * would turn with it.
 */
export function keepMirroring(): void {
  hook(Group.prototype, '_enterGroup', function (own, object: SceneObject, isPlaced?: boolean) {
    const isMirrored = object.flipX !== this.flipX;
    own.call(this, object, isPlaced);
    if (isPlaced) mirror(object, isMirrored);
  });
  hook(Group.prototype, '_exitGroup', function (own, object: SceneObject, isLeftAsItIs?: boolean) {
    const isMirrored = object.flipX !== this.flipX;
    own.call(this, object, isLeftAsItIs);
    if (!isLeftAsItIs) mirror(object, isMirrored);
  });
  // Records of chosen objects say how they lie without the choice.
  hook(Canvas.prototype, '_realizeGroupTransformOnObject', function (own, object: SceneObject) {
    const before: Partial<SceneObject> = own.call(this, object);
    if (before.flipX !== undefined) mirror(object, before.flipX !== object.group!.flipX);
    return before;
  });
}

/** Says in which way an object is mirrored, without changing how it looks. */
function mirror(object: SceneObject, flipX: boolean): void {
  if (object.flipX === flipX) return;
  const centre = object.getRelativeCenterPoint();
  object.set({ flipX, flipY: !object.flipY, angle: (object.angle + 180) % 360 });
  object.setPositionByOrigin(centre, 'center', 'center');
}
