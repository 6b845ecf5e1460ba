import type { SceneCanvas } from '../contracts.ts';

/** Empties the placeholder of a new text when typing starts. */
export class TextEditHook {
  static hook(_canvas: SceneCanvas): void {}
}
