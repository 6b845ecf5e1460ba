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
  else document.querySelector<HTMLElement>('[data-board]')?.focus();
}
