import type { CanvasOperations, SceneCanvas } from '../../contracts.ts';
import { Canvas } from '../../scene.ts';

/** Gives every canvas that a person works on these operations. */
export function addOperations(operations: Partial<CanvasOperations> & ThisType<SceneCanvas>): void {
  Object.assign(Canvas.prototype, operations);
}
