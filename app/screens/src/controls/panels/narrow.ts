import { signal, type Signal } from '@angular/core';

/** The styles that go with it ask for the same width. */
function upTo(width: number): Signal<boolean> {
  const query = matchMedia(`(max-width: ${width}px)`);
  const isNarrow = signal(query.matches);
  query.addEventListener('change', () => isNarrow.set(query.matches));
  return isNarrow.asReadonly();
}

/** Whether the window is as narrow as a phone: panels then stand below the page, one at a time. */
export const narrow = upTo(700);

/** Whether a studio's stage has room for one panel beside it: what can be put in, or what can be changed. */
export const roomForOne = upTo(1180);
