/** Tells whether an object is see-through at a point. */
export class IsTargetTransparentHook {
  static hook(): void {}
}
