// Right-clicks: the browser's own menu never shows. A page that handles the click asks the host for a menu of its own;
// any other click on a field or on selected text gets the text menu.
import type { MenuItem, TextClick, Theme } from '../types.ts';
import type { Connection } from './connection.ts';
import { watchFocus } from './menu/borrowed-focus.ts';
import { meetsMenu, openMenu } from './menu/open-menu.ts';

/** Draws the menus that the host asks for, at the place of the last click. */
export function answerMenus(host: Connection): void {
  watchFocus();
  let place: MouseEvent | undefined;
  addEventListener('pointerdown', (event) => (place = event), true);
  const isFromTap = watchTaps();

  const show = async (items: MenuItem[], theme?: Theme): Promise<string | null> => {
    const chosen = await openMenu(items, place, theme);
    if (chosen && 'role' in chosen) host.tell('edit', chosen.role);
    return chosen && 'id' in chosen ? chosen.id : null;
  };
  host.answer('menu', show);

  addEventListener(
    'contextmenu',
    (event) => {
      if (meetsMenu(event) || isFromTap(event)) return event.preventDefault();
      place = event;
      const answered = watchAnswer(event);
      const click = textClick(event);
      // The page's own listeners come first, wherever they stand.
      setTimeout(async () => {
        if (answered()) return;
        const items = await host.call<MenuItem[] | null>('text-menu', click);
        if (items?.length) await show(items);
      });
    },
    true,
  );
}

/**
 * The browser opens a menu, too, when a finger taps marked text. Nobody has asked for that one, and it would take the keys
 * that are typed next. It comes in the midst of the press that the tap is taken for, and looks like one that a key has opened.
 */
function watchTaps(): (event: MouseEvent) => boolean {
  let isPressed = false;
  const note = ({ type }: Event): void => void (isPressed = type === 'mousedown');
  for (const type of ['mousedown', 'mouseup', 'keydown']) addEventListener(type, note, true);
  return ({ button }) => isPressed && button === -1;
}

/** Keeps the browser's menu away and says whether the page has done so too. */
function watchAnswer(event: Event): () => boolean {
  let answered = false;
  event.preventDefault();
  Object.defineProperties(event, {
    preventDefault: { value: () => (answered = true) },
    defaultPrevented: { get: () => answered },
  });
  return () => answered;
}

function textClick(event: MouseEvent): TextClick {
  const [target] = event.composedPath();
  const field = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
  const editable = field
    ? !target.readOnly && !target.disabled && takesText(target)
    : target instanceof HTMLElement && target.isContentEditable;
  const secret = field && target.type === 'password';
  const selectedText = secret ? '' : String(getSelection());
  const canCopy = selectedText !== '';
  return { editable, selectedText, canCut: editable && canCopy, canCopy, canPaste: editable };
}

const takesText = (field: HTMLInputElement | HTMLTextAreaElement): boolean =>
  field instanceof HTMLTextAreaElement ||
  /^(text|search|url|tel|email|password|number|date|time|month|week|datetime-local)$/.test(field.type);
