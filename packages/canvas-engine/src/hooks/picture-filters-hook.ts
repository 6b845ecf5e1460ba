import { blendAlike } from '../filters/blend-image.ts';
import { blurSoftly } from '../filters/blur.ts';
import { limitFilterSize, shrinkSmoothly } from '../filters/filter-size.ts';
import { registerFilters } from '../filters/index.ts';
import { readPixelsOnce } from '../filters/read-once.ts';
import { FabricImage, once } from '../scene.ts';

/** Teaches pictures filters of our own, and to be filtered in the size in which they are seen. */
export class PictureFiltersHook {
  static hook(): void {
    once(FabricImage, '__qtvPictureFilters', () => {
      registerFilters();
      blurSoftly();
      blendAlike();
      limitFilterSize();
      readPixelsOnce();
      shrinkSmoothly();
    });
  }
}
