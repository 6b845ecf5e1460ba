/** Chooses for each picture where its filters run: on the graphics card or in 2D. */
export class FilterBackendHook {
  static hook(): void {}
}
