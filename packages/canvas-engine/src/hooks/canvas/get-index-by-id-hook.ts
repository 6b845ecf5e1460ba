import { addOperations } from './add-operations.ts';

/** Finds an object's place in the stack. */
export class GetIndexByIdHook {
  static hook(): void {
    addOperations({
      getIndexById(id) {
        const index = this.getObjects().findIndex((object) => object.id === id);
        return index < 0 ? null : index;
      },
    });
  }
}
