import { effect, untracked, type Signal } from '@angular/core';

/** Acts each time the value is another one than before; what it was at first sets nothing off. */
export function whenMoved(value: Signal<unknown>, act: () => void): void {
  let seen = untracked(value);
  effect(() => {
    const now = value();
    if (now === seen) return;
    seen = now;
    untracked(act);
  });
}
