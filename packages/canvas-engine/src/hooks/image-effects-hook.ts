/** Draws a picture's gradient and outline. */
export class ImageEffectsHook {
  static hook(): void {}
}
