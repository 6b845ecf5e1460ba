import { CANVAS_HOOKS } from './index.ts';

/** Gives every canvas that a person works on the engine's operations. */
export class CanvasHook {
  static hook(): void {
    for (const each of CANVAS_HOOKS) each.hook();
  }
}
