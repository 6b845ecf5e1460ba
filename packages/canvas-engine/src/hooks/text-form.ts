import { inCase } from '@vantelle/design-format/words/text-case';
import type { SceneObject } from '../contracts.ts';
import type { IText } from '../scene.ts';
import { wholeStyles } from './text-styles-hook.ts';

const FORCED = { force_lowercase: 'lower', force_uppercase: 'upper' } as const;

/** Holds a text that is typed into to the case and the letter styles of its element. True when it had to be put right. */
export function keepTextForm(text: IText & SceneObject): boolean {
  const mode = text.qtvForceText && FORCED[text.qtvForceText];
  const cased = mode ? inCase(text.text, mode) : text.text;
  const styles = keptStyles(text.qtvMultipleStyles);
  if (cased === text.text && !styles) return false;
  if (cased !== text.text) replaceWords(text, cased);
  if (styles) text.set({ styles });
  text.setCoords();
  return true;
}

/** The styles to put back, if there are any that can be read. */
function keptStyles(json?: string): IText['styles'] | undefined {
  if (!json || json === '[]' || json === '{}') return undefined;
  try {
    return wholeStyles(JSON.parse(json));
  } catch {
    return undefined;
  }
}

function replaceWords(text: IText, words: string): void {
  const longer = words.length - text.text.length;
  text.set({ text: words });
  if (longer === 0 || !text.hiddenTextarea) return;
  // One letter became two (ß, SS): the field that the keys go to has to agree, or the next letter lands elsewhere.
  text.hiddenTextarea.value = words;
  text.setSelectionEnd(text.selectionEnd + longer);
  text.setSelectionStart(text.selectionEnd);
}
