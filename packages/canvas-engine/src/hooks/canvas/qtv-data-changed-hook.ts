import { addOperations } from './add-operations.ts';

/** Tells the host that the page changed. */
export class QtvDataChangedHook {
  static hook(): void {
    addOperations({
      qtvDataChanged() {
        this.fire('qtv:data_changed');
      },
    });
  }
}
