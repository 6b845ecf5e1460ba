import { wideOutline } from '../looks/wide-outlines.ts';
import { FabricText, holding, hook, once } from '../scene.ts';

/** Leaves no holes in wide outlines of letters. */
export class WideOutlineHook {
  static hook(): void {
    once(FabricText, '__qtvWideOutline', () =>
      hook(FabricText.prototype, '_renderTextStroke', function (this: FabricText, own, context) {
        holding(this, wideOutline(this), () => own.call(this, context));
      }),
    );
  }
}
