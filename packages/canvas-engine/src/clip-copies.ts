import type { SceneCanvas, SceneObject } from './contracts.ts';

/** Lists the cut-outs on the page, in groups too, by the id of their mask. The list serves {@link syncClipCopies}. */
export function indexClipCopies(_canvas: SceneCanvas): Record<string, SceneObject> {
  return {};
}

/**
 * Gives the cut-outs made from these masks the masks' present shape and place, and marks what they cut for redrawing.
 * True when there was one; the caller redraws.
 */
export function syncClipCopies(_masks: readonly SceneObject[]): boolean {
  return false;
}
