import type { SceneCanvas } from '../contracts.ts';

/** Gives the selection its frame and handles. */
export class CustomiseCornerIconsHook {
  static hook(_canvas: SceneCanvas): void {}
}
