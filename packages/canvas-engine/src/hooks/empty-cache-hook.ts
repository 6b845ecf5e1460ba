import { BaseFabricObject, hook, once } from '../scene.ts';

/** Draws nothing for an object whose bitmap is missing or has no size: the browser would refuse it and stop the page. */
export class EmptyCacheHook {
  static hook(): void {
    once(BaseFabricObject, '__qtvSkipsEmptyCache', () => {
      hook(BaseFabricObject.prototype, 'drawCacheOnCanvas', function (own, context) {
        const { width, height } = this._cacheCanvas ?? {};
        if (width && height) own.call(this, context);
      });
    });
  }
}
