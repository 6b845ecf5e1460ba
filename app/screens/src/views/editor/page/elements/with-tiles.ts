import type { SceneObject } from '@vantelle/canvas-engine';

/** Tiles that an element repeats itself with go where it goes. */
export function withTiles(element: SceneObject, change: () => void): void {
  element.imagePatternBeforeUpdateMinions();
  change();
  element.setCoords();
  element.imagePatternUpdateMinions();
}
