import { addOperations } from './add-operations.ts';

/** Tells the host that a layer has moved in the stack. */
export class AfterOrderHook {
  static hook(): void {
    addOperations({
      afterOrder() {
        this.fire('qtv:canvas_after_order', {});
      },
    });
  }
}
