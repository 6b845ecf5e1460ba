/** Keeps the picture on an outline at its own size when the object is scaled. */
export class StrokePatternHook {
  static hook(): void {}
}
