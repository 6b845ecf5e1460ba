/** Lets a tiled text grow wider instead of stretching. */
export class SetObjectScaleHook {
  static hook(): void {}
}
