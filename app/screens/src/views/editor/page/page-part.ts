import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import type { SelectionModel } from './elements/selection-model.ts';

/**
 * A service with operations that takes part in the work of the page itself: it hears of canvases, undo and Escape, or adds
 * what it knows of an element to the selection's model. `PAGE_PARTS` names those that do.
 */
export interface PagePart {
  /** A canvas has come to the board. */
  attached?(canvas: SceneCanvas): void;
  /** Another page stands on the board. */
  shown?(): void;
  read?(element: SceneObject): Partial<SelectionModel>;
  /** Brings the model of several chosen elements together. */
  merge?(model: SelectionModel, members: readonly SceneObject[]): void;
  /** Ends what Escape ends now, such as an open group; false when there is nothing. Typing comes before it, the choice after. */
  escape?(): boolean;
  /** Called before undo reloads the page; the function that it answers runs when the page stands again. */
  beforeRestore?(): (() => Promise<void> | void) | undefined;
  restored?(): void;
}
