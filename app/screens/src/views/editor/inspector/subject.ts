import type { SelectionModel } from '../page/elements/selection-model.ts';
import type { Subject } from './inspector-panel.ts';

/** Pictures, also those that repeat themselves over the page. */
const PICTURES = new Set(['image', 'imagePattern']);

/** The kind of the one chosen element, or of texts that are chosen together; null while nothing is chosen. */
export function elementKind(chosen: SelectionModel | null): 'text' | 'image' | 'shape' | null {
  if (!chosen) return null;
  if (chosen.textStyle) return 'text';
  return PICTURES.has(chosen.type) ? 'image' : 'shape';
}

export const subjectOf = (chosen: SelectionModel | null): Subject =>
  chosen && chosen.count > 1 ? 'several' : (elementKind(chosen) ?? 'page');
