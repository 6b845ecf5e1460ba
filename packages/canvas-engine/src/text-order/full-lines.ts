import type { SceneObject } from '../contracts.ts';
import { Textbox } from '../scene.ts';
import { breaksWithin } from './line-breaks.ts';

/** Whether a text begins a phrase without blanks, or a word with soft hyphens, in the line where there is room for some of it. */
export const hasFullLines = (text: Textbox & Partial<SceneObject>): boolean =>
  text.qtvStyles?.fullLines === true;

/**
 * Lets a text fill its lines from its first words on that can be broken. One that had such words before keeps its lines: so do
 * all that were stored while only blanks broke lines. `before` is what the text said until now.
 */
export function fillLines(text: object, before: string): void {
  if (!(text instanceof Textbox) || !breaksWithin(text.text) || breaksWithin(before)) return;
  const box: Textbox & SceneObject = text as Textbox & SceneObject;
  box.set({ qtvStyles: { ...box.qtvStyles, fullLines: true } });
  box.initDimensions();
  box.setCoords();
}
