/** Finds texts by their letters, not by their box. */
export class TextHitTestHook {
  static hook(): void {}
}
