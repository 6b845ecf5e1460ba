/** Puts texts on a path. */
export class TextPathHook {
  static hook(): void {}
}
