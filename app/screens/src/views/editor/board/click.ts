import type { SceneObject } from '@vantelle/canvas-engine';
import type { CanvasEvents } from '@vantelle/canvas-engine/scene';
import type { CanvasBridge } from '../page/canvas-bridge.ts';

/** With several elements chosen, a plain click chooses what lies under the pointer. Dragging moves them all, and Shift takes one out. */
export function chooseClicked(
  bridge: CanvasBridge,
  { e, isClick, transform }: CanvasEvents['mouse:up'],
): void {
  if (!isClick || e.shiftKey || transform?.corner || bridge.eachTarget().length < 2) return;
  const { currentTarget } = bridge.canvas!.findTarget(e);
  bridge.chooseElements(currentTarget ? [currentTarget as SceneObject] : []);
}
