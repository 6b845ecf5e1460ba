/** Gives every object the tiling operations. */
export class ImagePatternHook {
  static hook(): void {}
}
