/*
 * Searches the stack from the bottom up, by an object's own id or by the id its clip path carries.
 */
import type { SceneObject } from '../../contracts.ts';
import { addOperations } from './add-operations.ts';

const maskIdOf = (object: SceneObject): string | undefined =>
  (object.clipPath as SceneObject | undefined)?.id;

/** Finds objects by id, and what masks cut out. */
export class GetItemHook {
  static hook(): void {
    addOperations({
      getItem(id) {
        return this.getObjects().find((object) => object.id && object.id === id) ?? null;
      },
      getClipPathOfItem(id) {
        return this.getObjects().find((object) => object.clipPath && maskIdOf(object) === id) ?? null;
      },
      getObjectsClipPathMapById() {
        const masked = this.getObjects().filter((object) => maskIdOf(object));
        // Where several objects share a mask id, the later entry overwrites the earlier, so the
        // highest one stays; getClipPathOfItem answers the lowest.
        return Object.fromEntries(masked.map((object) => [maskIdOf(object), object]));
      },
    });
  }
}
