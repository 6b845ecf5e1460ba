import type { SceneObject } from '../contracts.ts';
import { Group } from '../scene.ts';

/** How many values are noted of each object. */
const COUNT = 17;

/**
 * Notes what shows that an object was changed without `set`: the library turns and measures objects so, and whoever
 * changes an object's parts marks it as dirty.
 */
export function looksOf(objects: Iterable<SceneObject>, looks: unknown[] = []): unknown[] {
  for (const object of objects) {
    const { left, top, width, height, scaleX, scaleY, angle, skewX, flipX, flipY } = object;
    looks.push(left, top, width, height, scaleX, scaleY, angle, skewX, flipX, flipY);
    looks.push(object.visible, object.opacity, object.fill, object.stroke, object.clipPath, object.dirty);
    // A tiled object shows its frame while it is selected.
    looks.push((object as Tiled).isImagePatternSelected);
    if (object instanceof Group) looksOf(object.getObjects(), looks);
  }
  return looks;
}

type Tiled = SceneObject & { isImagePatternSelected?: boolean };

/**
 * Where the looks that were noted of these objects end; -1 when one looks otherwise. Each frame asks for each object on the
 * page, so nothing is put together for it.
 */
export function endOfSameLooks(objects: Iterable<SceneObject>, looks: readonly unknown[], start = 0): number {
  let at = start;
  for (const object of objects) {
    if (!isPlacedAs(object, looks, at) || !isPaintedAs(object, looks, at + 10)) return -1;
    at += COUNT;
    if (object instanceof Group) at = endOfSameLooks(object.getObjects(), looks, at);
    if (at < 0) return -1;
  }
  return at;
}

const isPlacedAs = (object: SceneObject, looks: readonly unknown[], at: number): boolean =>
  object.left === looks[at] &&
  object.top === looks[at + 1] &&
  object.width === looks[at + 2] &&
  object.height === looks[at + 3] &&
  object.scaleX === looks[at + 4] &&
  object.scaleY === looks[at + 5] &&
  object.angle === looks[at + 6] &&
  object.skewX === looks[at + 7] &&
  object.flipX === looks[at + 8] &&
  object.flipY === looks[at + 9];

const isPaintedAs = (object: Tiled, looks: readonly unknown[], at: number): boolean =>
  object.visible === looks[at] &&
  object.opacity === looks[at + 1] &&
  object.fill === looks[at + 2] &&
  object.stroke === looks[at + 3] &&
  object.clipPath === looks[at + 4] &&
  object.dirty === looks[at + 5] &&
  object.isImagePatternSelected === looks[at + 6];
