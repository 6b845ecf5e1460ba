import type { SceneObject } from '@vantelle/canvas-engine';
import type { CanvasEvents } from '@vantelle/canvas-engine/scene';
import type { CanvasBridge } from '../page/canvas-bridge.ts';

/** With several elements chosen, a plain click chooses what lies under the pointer. Dragging moves them all, and Shift takes one out. */
export function chooseClicked(page: CanvasBridge, { e, isClick, transform }: CanvasEvents['mouse:up']): void {
  if (!isClick || e.shiftKey || transform?.corner || page.eachTarget().length < 2) return;
  const { currentTarget } = page.canvas!.findTarget(e);
  page.chooseElements(currentTarget ? [currentTarget as SceneObject] : []);
}
