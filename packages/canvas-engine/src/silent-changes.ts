import type { SceneObject } from './contracts.ts';
import { Group } from './scene.ts';

/**
 * What shows that an object was changed without `set`: the library turns and measures objects so, and whoever changes
 * an object's parts marks it as dirty. It is read for every object with every letter, so it is short.
 */
export function looksOf(objects: Iterable<SceneObject>, looks: unknown[] = []): unknown[] {
  for (const object of objects) {
    const { left, top, width, height, scaleX, scaleY, angle, skewX, flipX, flipY } = object;
    looks.push(left, top, width, height, scaleX, scaleY, angle, skewX, flipX, flipY);
    looks.push(object.visible, object.opacity, object.fill, object.stroke, object.clipPath, object.dirty);
    // A tiled object shows its frame while it is selected.
    looks.push(!!(object as { isImagePatternSelected?: boolean }).isImagePatternSelected);
    if (object instanceof Group) looksOf(object.getObjects(), looks);
  }
  return looks;
}
