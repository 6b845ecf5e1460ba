/** Keys as commands know them. A combination is written "mod+shift+KeyZ": its modifiers in this order, then the key. */
export const isMac = navigator.platform.startsWith('Mac');

type SignsOf<Text extends string> = Text extends `${infer Sign}${infer Others}`
  ? Sign | SignsOf<Others>
  : never;

type Code =
  | `Key${SignsOf<'ABCDEFGHIJKLMNOPQRSTUVWXYZ'>}`
  | `Digit${SignsOf<'0123456789'>}`
  | `F${SignsOf<'123456789'>}`
  | `Arrow${'Left' | 'Right' | 'Up' | 'Down'}`
  | `Bracket${'Left' | 'Right'}`
  | `Page${'Up' | 'Down'}`
  | `Numpad${'Add' | 'Subtract'}`
  | ('Space' | 'Tab' | 'Enter' | 'Escape' | 'Delete' | 'Backspace' | 'Home' | 'End')
  | ('Equal' | 'Minus' | 'Slash');

/** A combination that a command is written with: in another order its modifiers would never be found. */
export type Combination = `${'mod+' | ''}${'shift+' | ''}${'alt+' | ''}${Code}`;

export interface Keys {
  /** The command modifier: Cmd on a Mac, Ctrl elsewhere. */
  mod: boolean;
  shift: boolean;
  /** Option on a Mac. */
  alt: boolean;
  code: string;
}

const MODIFIER_CODES = /^(Control|Shift|Alt|Meta|OS|CapsLock|Fn)/;

/** The keys that have these signs on an English keyboard. */
const SIGNS: Readonly<Record<string, string>> = {
  '+': 'Equal',
  '=': 'Equal',
  '-': 'Minus',
  '[': 'BracketLeft',
  ']': 'BracketRight',
  '/': 'Slash',
  ',': 'Comma',
  '.': 'Period',
  ';': 'Semicolon',
};
/**
 * Letters and signs go by what is printed on them: Ctrl+Z would be Ctrl+Y on a German keyboard, and Ctrl and + another
 * command than zooming. Digits go by their place, as do the letters of alphabets that no command is named in.
 */
function keyOf({ key, code, shiftKey: shift, altKey: alt }: KeyboardEvent, mac: boolean): Omit<Keys, 'mod'> {
  if (/^[a-z]$/i.test(key)) return { code: `Key${key.toUpperCase()}`, shift, alt };
  if (code.startsWith('Numpad')) return { code, shift, alt };
  const sign = SIGNS[key];
  // Where "/" needs Shift, or "[" Option, these only write the sign. "+" needs Shift on the English keyboard, too.
  if (sign) return { code: sign, shift: shift && sign === 'Equal', alt: alt && !mac };
  // A key with "ü" on it has no "[", though it lies where others have that.
  const isLetter = /^\p{Script=Latin}$/u.test(key) && !/^(?:Key|Digit)/.test(code);
  return { code: isLetter ? `Key${key === 'ß' ? key : key.toUpperCase()}` : code, shift, alt };
}

/** Whether the command modifier is held. */
export const modPressed = ({ metaKey, ctrlKey }: KeyboardEvent, mac = isMac): boolean =>
  mac ? metaKey : ctrlKey;

/** The keys of a press; null with the system's other modifier, which belongs to no command. */
export function keysOf(event: KeyboardEvent, mac = isMac): Keys | null {
  const { code, shift, alt } = keyOf(event, mac);
  const other = mac ? event.ctrlKey : event.metaKey;
  // On a Mac, people who come from elsewhere take back with Ctrl too.
  if (other) return mac && code === 'KeyZ' ? { mod: true, shift, alt, code } : null;
  return { mod: modPressed(event, mac), shift, alt, code };
}

export const comboOf = ({ mod, shift, alt, code }: Keys): string =>
  [mod && 'mod', shift && 'shift', alt && 'alt', code].filter(Boolean).join('+');

/** Whether a press means undo or redo. */
export const takesBack = (event: KeyboardEvent): boolean =>
  /^mod\+(?:shift\+)?Key[YZ]$/.test(comboFromEvent(event) ?? '');

/** The keys of a combination; null without a key at its end. */
export function readCombo(combination: string): Keys | null {
  const parts = combination.split('+');
  const code = parts.pop()!;
  if (!code || ['mod', 'shift', 'alt'].includes(code)) return null;
  return { mod: parts.includes('mod'), shift: parts.includes('shift'), alt: parts.includes('alt'), code };
}

/** The combination of a press; null for a modifier alone. */
export function comboFromEvent(event: KeyboardEvent): string | null {
  const keys = MODIFIER_CODES.test(event.code) ? null : keysOf(event);
  return keys && comboOf(keys);
}

const NAMES: Readonly<Record<string, string>> = {
  BracketLeft: '[',
  BracketRight: ']',
  Minus: '−',
  Equal: '+',
  Slash: '/',
  Comma: ',',
  Period: '.',
  Semicolon: ';',
  ArrowLeft: '←',
  ArrowRight: '→',
  ArrowUp: '↑',
  ArrowDown: '↓',
  Escape: 'Esc',
  NumpadAdd: '+',
  NumpadSubtract: '−',
};

const nameOf = (code: string, mac: boolean): string =>
  /^(?:Key|Digit)(.)$/.exec(code)?.[1] ??
  (code === 'Backspace' && mac ? '⌫' : (NAMES[code] ?? code.replace(/^Numpad/, '')));

/** A combination as people read it. */
export function comboLabel(combination: string, mac = isMac): string {
  const { mod, shift, alt, code } = readCombo(combination) ?? { code: '' };
  const signs = mac
    ? [alt && '⌥', shift && '⇧', mod && '⌘']
    : [mod && 'Ctrl+', shift && 'Shift+', alt && 'Alt+'];
  return [...signs, nameOf(code, mac)].filter(Boolean).join('');
}

/** Whether a dialog stands over the window. Popovers that leave the rest of it in reach don't count. */
export const dialogShown = (): boolean =>
  document.querySelector('dialog[open], [role=alertdialog], [role=dialog]:not([popover], [popover] *)') !==
  null;

/** Whether words of the window are selected, not of the page: the system's own copy applies to them. */
export const pageTextChosen = (): boolean => window.getSelection()?.isCollapsed === false;
