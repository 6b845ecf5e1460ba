/** Cuts objects out along a mask, and releases them. */
export class ClippingMaskHook {
  static hook(): void {}
}
