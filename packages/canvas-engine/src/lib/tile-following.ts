import type { SceneObject } from '../contracts.ts';
import { type TMat2D, util } from '../scene.ts';
import { isTiled, type Tiled } from './tiled.ts';

/** Tiles and tiling boxes know how they lay to what is being moved, scaled or turned. */
type Follower = SceneObject & { relationship?: TMat2D };

/**
 * What follows when `target` is changed: the tiles and the tiling box; and when it is the tiled object itself that has
 * a tiling box, every other tiled object on the page that has one, with all that belongs to it.
 */
function followersOf(master: Tiled, target: SceneObject): Follower[] {
  const followers: Follower[] = master.tiles();
  if (!master.imagePatternRect) return followers;
  followers.push(master.imagePatternRect);
  if (target !== master) return followers;
  for (const other of master.canvas?.getObjects() ?? [])
    if (isTiled(other) && other.imagePatternRect && other !== master)
      followers.push(other.imagePatternRect, other, ...other.tiles());
  return followers;
}

/** Notes how everything that follows lies to `target` before that is changed. */
export function holdRelations(master: Tiled, target: SceneObject): void {
  const toTarget = util.invertTransform(target.calcTransformMatrix());
  for (const follower of followersOf(master, target))
    follower.relationship = util.multiplyTransformMatrices(toTarget, follower.calcTransformMatrix());
}

/** Puts everything that follows where it lay to `target` before the change. */
export function restoreRelations(master: Tiled, target: SceneObject): void {
  const place = target.calcTransformMatrix();
  for (const follower of followersOf(master, target))
    if (follower.relationship) {
      transformTo(follower, util.multiplyTransformMatrices(place, follower.relationship));
      follower.setCoords();
    }
}

/** Gives an object a whole transform. It keeps its flips: turned into half turns they could not be taken back. */
function transformTo(object: SceneObject, matrix: TMat2D): void {
  const { flipX, flipY } = object;
  const unflipped = util.multiplyTransformMatrices(matrix, [flipX ? -1 : 1, 0, 0, flipY ? -1 : 1, 0, 0]);
  util.applyTransformToObject(object, unflipped);
  object.flipX = flipX;
  object.flipY = flipY !== object.flipY;
}
