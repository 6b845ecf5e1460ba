import { effect, signal, type Signal } from '@angular/core';

const SHORT_MS = 400;

/** True once `flag` has held for a while: what is over at once would only make the screen blink. */
export function lasting(flag: Signal<boolean>): Signal<boolean> {
  const holds = signal(false);
  effect((onCleanup) => {
    if (!flag()) return holds.set(false);
    const timer = setTimeout(() => holds.set(true), SHORT_MS);
    onCleanup(() => clearTimeout(timer));
  });
  return holds.asReadonly();
}
