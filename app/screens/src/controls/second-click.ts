/**
 * Keeps the second click of a double click from what the first one brought under the pointer: called by whoever
 * shows another screen at a click.
 */
export function swallowSecondClick(): void {
  const over = new AbortController();
  const judge = (event: MouseEvent): void => {
    if (event.detail < 2) return over.abort();
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const type of ['mousedown', 'click', 'dblclick'] as const)
    window.addEventListener(type, judge, { capture: true, signal: over.signal });
}
