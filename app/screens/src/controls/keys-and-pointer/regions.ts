/** What stands round a board or a stage says so itself. One may lie within another, whose first controls are others. */
const REGIONS = '[data-region]';
const BOARD = '[data-board]';

/**
 * On the board, Tab goes from element to element, and on a timeline from clip to clip: this leads out of it to what stands
 * next to it in the order of the page, through all regions and round to it.
 */
export function focusRegion(step: 1 | -1): void {
  const stops = [...document.querySelectorAll<HTMLElement>(`${REGIONS}, ${BOARD}`)];
  const focused = stops.findLastIndex((stop) => stop.contains(document.activeElement));
  // Keys that no control has are the board's.
  const at = focused < 0 ? stops.findIndex((stop) => stop.matches(BOARD)) : focused;
  const others = [...stops.slice(at + 1), ...stops.slice(0, at)];
  for (const stop of step > 0 ? others : others.reverse()) {
    if (stop.matches(BOARD)) {
      stop.focus();
      return showReached(stop);
    }
    const controls = [...stop.querySelectorAll<HTMLElement>('button:enabled')];
    const control = controls.find((one) => one.checkVisibility({ visibilityProperty: true }));
    if (control) return control.focus();
  }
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

/** The board shows that it has the keyboard, which it has nearly always, until that or the pointer goes elsewhere. */
export function showReached(board: HTMLElement): void {
  if (document.activeElement !== board || 'reached' in board.dataset) return;
  board.dataset['reached'] = '';
  const used = new AbortController();
  const forget = (): void => {
    delete board.dataset['reached'];
    used.abort();
  };
  for (const type of ['pointerdown', 'focusout'])
    document.addEventListener(type, forget, { capture: true, signal: used.signal });
}
