import type { IText } from '@vantelle/canvas-engine/scene';
import { typeAnew } from '../letters/type-anew.ts';

/** How screen readers call the field behind a text. */
export const FIELD_NAME = 'Words on the page';

/**
 * Gives the field behind a text the keyboard before anybody types into it. Input methods, as for Japanese, compose only in
 * a field, and lose the first letters when another one takes over. Until the typing begins, its keys are the board's; words
 * that come without a key, such as dictated ones, begin it themselves.
 */
export function awaitTyping(text: IText): void {
  const before = document.activeElement as HTMLElement | null;
  text.initHiddenTextarea();
  const field = text.hiddenTextarea!;
  field.ariaLabel = FIELD_NAME;
  field.dataset['board'] = '';
  field.value = text.text;
  field.select();
  field.focus({ preventScroll: true });

  const leave = (): void => before?.focus({ preventScroll: true });
  const hear = ({ data }: InputEvent | CompositionEvent): void => {
    if (data?.trim()) typeAnew(text);
  };
  field.addEventListener('beforeinput', hear);
  const end = (): void => {
    delete field.dataset['board'];
    field.removeEventListener('beforeinput', hear);
    field.removeEventListener('blur', drop);
    text.off('deselected', leave);
    Reflect.deleteProperty(text, 'initHiddenTextarea');
  };
  const drop = (): void => {
    // It keeps the keyboard while another window lies before this one.
    if (document.activeElement === field) return;
    end();
    text.hiddenTextarea = null;
    field.remove();
  };
  field.addEventListener('blur', drop);
  text.on('deselected', leave);
  // The text asks for its field when the typing begins, and goes on with this one.
  text.initHiddenTextarea = end;
}
