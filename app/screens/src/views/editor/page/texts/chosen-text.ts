import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { IText } from '@vantelle/canvas-engine/scene';
import type { OpenPage } from '../open-page.ts';

/** The text that is chosen; null when nothing is, or something else. */
export const chosenText = (page: OpenPage): (IText & SceneObject) | null => {
  const element = page.activeObject();
  return isText(element) ? (element as IText & SceneObject) : null;
};
