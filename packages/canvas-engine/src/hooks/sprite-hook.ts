/** Registers the class that plays an animated GIF from its sprite sheet. */
export class SpriteHook {
  static hook(): void {}
}
