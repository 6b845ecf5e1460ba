/** Tells the colour under the pointer. */
export class EyeDropperHook {
  static hook(): void {}
}
