import { comboFromEvent, takesBack } from './keys.ts';
import { hasOwnLetters } from './own-letters.ts';

/** Fields for letters and numbers. */
export const TYPED_INTO =
  'input:not([type=checkbox], [type=radio], [type=range], [type=button], [type=submit], [type=reset], [type=color], [type=file], [type=image]), textarea';
/** What goes on with the keyboard after a click: fields, and what the click itself has chosen, such as a colour of a gradient. */
export const KEEPS_KEYS = `${TYPED_INTO}, select, [contenteditable], [role^=menuitem], [data-own-keys]:not([aria-haspopup])`;
const USES_KEYS =
  'input, select, [role=slider], [role=spinbutton], [role=option], [role=listbox], [role=combobox], [role^=menuitem], [data-own-keys]';

const isSettled = (target: Element, event: KeyboardEvent): boolean =>
  target.matches('[data-settled]') ||
  (target.matches(TYPED_INTO) && !hasOwnLetters(target, comboFromEvent(event) !== 'mod+KeyZ'));

/**
 * Who owns a key press: "text" for something typed into, "control" for a control that uses keys of its own, else
 * null. A plain button owns none, so that Delete still works on the page after a click in a panel; one that does
 * (a colour of a gradient) carries `data-own-keys`.
 */
export const keyOwner = (event: Event): 'text' | 'control' | null => {
  const target = event.composedPath()[0] ?? event.target;
  // The board has a field of its own for input methods.
  if (!(target instanceof Element) || target.matches('[data-board]')) return null;
  // A number that has been taken over has nothing to take back, nor has a field in which nobody has typed.
  if (event instanceof KeyboardEvent && takesBack(event) && isSettled(target, event)) return 'control';
  if (target.matches(TYPED_INTO) || (target instanceof HTMLElement && target.isContentEditable))
    return 'text';
  return target.closest(USES_KEYS) ? 'control' : null;
};
