/*
 * Removes objects along with their dependants, found through qtvGetObjectsFlowObject and the id of
 * the clip path, then clears the selection.
 */
import { addOperations } from './add-operations.ts';

/** Deletes objects together with the texts that repeat them and with what they cut out. */
export class DeleteObjectHook {
  static hook(): void {
    addOperations({
      deleteActiveObjects() {
        // Built once before anything is removed, so each mask's partner is the one it had at the
        // start.
        const masked = this.getObjectsClipPathMapById();
        // Looping over a copy keeps the removals from disturbing the list being walked.
        for (const object of [...this.getActiveObjects()]) {
          this.remove(...object.qtvGetObjectsFlowObject());
          if (object.qtvTurnOffDelete) continue;
          const partner = object.id ? masked[object.id] : undefined;
          if (partner) this.remove(partner);
          this.remove(object);
        }
        this.discardActiveObject();
        this.requestRenderAll();
      },
      deleteObjectByObject(object) {
        this.remove(...object.qtvGetObjectsFlowObject());
        const partner = object.id ? this.getClipPathOfItem(object.id) : null;
        if (partner) this.remove(partner);
        this.remove(object);
        this.discardActiveObject();
        this.requestRenderAll();
      },
      deleteObject(id) {
        // An unknown id is ignored and leaves the selection alone.
        const object = this.getItem(id);
        if (object) this.deleteObjectByObject(object);
      },
    });
  }
}
