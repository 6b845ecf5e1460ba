/** Draws boxes, glows, extra shadows and extra outlines below an object. */
export class LayeredStyleHook {
  static hook(): void {}
}
