import { Canvas, FabricImage, hasPixels, hook, once } from '../../scene.ts';

/** Lets a picture be found by its box while its file is missing: it draws nothing that a pointer could meet. */
export class IsTargetTransparentHook {
  static hook(): void {
    once(Canvas, '__qtvFindsEmptyPictures', () => {
      hook(Canvas.prototype, 'isTargetTransparent', function (own, target, x, y) {
        const empty = target instanceof FabricImage && !hasPixels(target.getElement());
        return empty ? false : own.call(this, target, x, y);
      });
    });
  }
}
