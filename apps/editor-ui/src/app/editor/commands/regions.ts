/** What stands round the board says so itself; the key goes through it in the order of the page. */
const REGIONS = '[data-region]';

/** On the board, Tab goes from element to element: this leads out of it, and after the last region back. */
export function focusNextRegion(): void {
  const regions = [...document.querySelectorAll(REGIONS)];
  const focused = document.activeElement as HTMLElement;
  const at = regions.findIndex((region) => region.contains(focused));
  const control = regions
    .slice(at + 1)
    .map((region) => region.querySelector<HTMLElement>('button:enabled'))
    .find((button) => button !== null);
  if (control) control.focus();
  else reachBoard();
}

/** Tab begins at the first control of the window. */
export function beginAtTop(): void {
  const first = document.querySelector<HTMLElement>(REGIONS);
  if (!first) return;
  first.tabIndex = -1;
  first.focus({ preventScroll: true });
  first.blur();
  first.removeAttribute('tabindex');
}

/** The board shows that it has the keyboard until the next key. */
function reachBoard(): void {
  const board = document.querySelector<HTMLElement>('[data-board]');
  if (!board) return;
  board.focus();
  board.dataset['reached'] = '';
  const used = new AbortController();
  const forget = (): void => {
    delete board.dataset['reached'];
    used.abort();
  };
  for (const type of ['keydown', 'pointerdown', 'focusout'])
    document.addEventListener(type, forget, { capture: true, signal: used.signal });
}
