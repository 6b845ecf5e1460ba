import type { SceneObject } from '@vantelle/canvas-engine';
import type { IText } from '@vantelle/canvas-engine/scene';
import type { CanvasBridge } from '../canvas-bridge.ts';

/** The text that is chosen; null when nothing is, or something else. */
export const chosenText = (page: CanvasBridge): (IText & SceneObject) | null => {
  const element = page.activeObject();
  return page.isText(element) ? (element as IText & SceneObject) : null;
};
