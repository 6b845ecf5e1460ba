/*
 * Replaces the selection with the objects whose ids are given, dropping the old one first.
 */
import { ActiveSelection } from '../../scene.ts';
import { addOperations } from './add-operations.ts';

/** Selects objects by id. */
export class SelectObjectHook {
  static hook(): void {
    addOperations({
      selectObject(id) {
        this.discardActiveObject();
        const object = this.getItem(id);
        if (object) this.setActiveObject(object);
        this.renderAll();
      },
      selectObjects(ids) {
        this.discardActiveObject();
        // Filtering the stack gives stacking order and ignores unknown or repeated ids.
        const objects = this.getObjects().filter((object) => object.id && ids.includes(object.id));
        if (objects.length === 0) return;
        const [only] = objects;
        // A single object is selected directly, without a selection group around it.
        this.setActiveObject(objects.length === 1 ? only! : new ActiveSelection(objects, { canvas: this }));
        this.renderAll();
      },
    });
  }
}
