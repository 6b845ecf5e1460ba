import type { SceneObject } from '@vantelle/canvas-engine';
import { adding } from './bridge-adding.ts';
import { choosing } from './bridge-choosing.ts';
import { clipboard } from './bridge-clipboard.ts';
import { locking } from './bridge-locks.ts';
import { outlining } from './bridge-outlines.ts';
import { pictures } from './bridge-pictures.ts';
import { placing } from './bridge-placing.ts';
import { recolouring } from './bridge-recolouring.ts';
import { stacking } from './bridge-stack.ts';
import { styling } from './bridge-style.ts';
import { templates } from './bridge-templates.ts';
import { textStyling } from './bridge-text-style.ts';
import { wording } from './bridge-words.ts';
import type { CanvasBridge } from './canvas-bridge.ts';
import type { SelectionModel } from './selection-model.ts';

/**
 * A group of the canvas bridge's operations: a file of its own that merges their types into `CanvasBridge` and puts
 * them there with `install`. What it knows of an element it adds to the selection model with `read`.
 */
export interface BridgeGroup {
  install?(bridge: CanvasBridge): void;
  read?(bridge: CanvasBridge, element: SceneObject): Partial<SelectionModel>;
  /** Brings the model of several chosen elements together. */
  merge?(bridge: CanvasBridge, model: SelectionModel, members: SceneObject[]): void;
  /** Called before undo reloads the page; the function that it answers runs when the page stands again. */
  beforeRestore?(bridge: CanvasBridge): (() => Promise<void> | void) | undefined;
  restored?(bridge: CanvasBridge): void;
}

export const BRIDGE_GROUPS: readonly BridgeGroup[] = [
  choosing,
  placing,
  stacking,
  locking,
  clipboard,
  styling,
  wording,
  textStyling,
  pictures,
  recolouring,
  outlining,
  adding,
  templates,
];
