import { Sprite } from '../lib/sprite.ts';
import { classRegistry } from '../scene.ts';

/** Registers the class that plays an animated picture from its sheet. */
export class SpriteHook {
  static hook(): void {
    classRegistry.setClass(Sprite);
  }
}
