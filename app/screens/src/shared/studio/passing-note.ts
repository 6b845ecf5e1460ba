import { effect, untracked, type Signal, type WritableSignal } from '@angular/core';

/** How long a note stays. */
const NOTE_MS = 7000;

/** Takes a studio's line of words away after a while, and as soon as the step is taken back that it may tell of. */
export function passWithTime(note: WritableSignal<string>, { turns }: { turns: Signal<number> }): void {
  effect((onCleanup) => {
    if (!note()) return;
    const timer = setTimeout(() => note.set(''), NOTE_MS);
    onCleanup(() => clearTimeout(timer));
  });
  let before = untracked(turns);
  effect(() => {
    const now = turns();
    if (now !== before) untracked(() => note.set(''));
    before = now;
  });
}
