/** Draws nothing for an object whose cache bitmap has no size. */
export class EmptyCacheHook {
  static hook(): void {}
}
