import type { SceneCanvas } from '../contracts.ts';

/** Keeps cut-outs, repeated texts and tiles in step with what is edited. */
export class ObjectEventsHook {
  static hook(_canvas: SceneCanvas): void {}
}
