/** Moves and removes the page's background. */
export class BackgroundHook {
  static hook(): void {}
}
