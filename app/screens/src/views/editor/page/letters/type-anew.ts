import type { IText } from '@vantelle/canvas-engine/scene';

/** Lets the person type into a text, with all its words selected. */
export function typeAnew(text: IText): void {
  if (text.locked || !text.editable) return;
  text.enterEditing();
  text.selectAll();
}
