import type { SceneObject } from '@vantelle/canvas-engine';

/** What becomes of pictures that people put on mockups. The editor's mockups say it; without them a mockup is a picture. */
export interface MockupPrints {
  /** Where a mockup is printed on, in its own coordinates; null while that isn't known. */
  outline(mockup: SceneObject): Path2D | null;
  isOver(mockup: SceneObject, point: { x: number; y: number }): boolean;
  /** Prints a stored picture on the mockup; false when that can't be done. */
  use(mockup: SceneObject, address: string, name?: string): Promise<boolean>;
  /** Prints what an element of the page looks like. */
  useElement(mockup: SceneObject, element: SceneObject): Promise<boolean>;
}
