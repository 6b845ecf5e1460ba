import { addOperations } from './add-operations.ts';

/** Tells the host that something is on its way. */
export class LoadingHook {
  static hook(): void {
    addOperations({
      setLoading(loading) {
        this.fire('qtv:canvas_loading', { loading });
      },
    });
  }
}
