// A menu has the focus while it is open, so that it can be heard. The page doesn't notice: a field that is told that it
// has lost the focus would take its text for finished.

const MOVES = ['change', 'blur', 'focusout', 'focus', 'focusin'] as const;

let isQuiet = false;
/** A field that would have said that its text has changed. */
let silenced: EventTarget | null = null;

/** Hears of the focus before the page does: it must be called before the page's own scripts run. */
export function watchFocus(): void {
  const hush = (event: Event): void => {
    if (!isQuiet) return;
    event.stopImmediatePropagation();
    if (event.type === 'change') silenced = event.target;
  };
  for (const type of MOVES) addEventListener(type, hush, true);
}

function focusQuietly(element: HTMLElement | null): void {
  isQuiet = true;
  if (element === document.body) (document.activeElement as HTMLElement).blur();
  else element?.focus({ preventScroll: true });
  isQuiet = false;
}

/** The browser says it only once: the page hears it when the field really loses the focus. */
function sayLater(field: EventTarget): void {
  const said = new AbortController();
  const { signal } = said;
  field.addEventListener('change', () => said.abort(), { signal });
  field.addEventListener('blur', () => field.dispatchEvent(new Event('change', { bubbles: true })), {
    signal,
  });
}

function markedText(): Range | undefined {
  const selection = getSelection();
  return selection?.rangeCount ? selection.getRangeAt(0) : undefined;
}

/** The focus as it was before the menu opened. */
export class BorrowedFocus {
  private readonly owner = document.activeElement as HTMLElement | null;
  private readonly marked = this.owner?.isContentEditable ? markedText() : undefined;

  lend(element: HTMLElement): void {
    focusQuietly(element);
  }

  /** The field has its cursor and selection again. */
  giveBack(): void {
    focusQuietly(this.owner);
    if (this.marked) {
      getSelection()!.removeAllRanges();
      getSelection()!.addRange(this.marked);
    }
    if (silenced) sayLater(silenced);
    silenced = null;
  }
}
