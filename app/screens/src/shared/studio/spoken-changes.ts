import { effect, signal, untracked, type Signal } from '@angular/core';

/** A held key changes something many times: what it comes to is said when it rests. */
const REST_MS = 300;

/**
 * The words that tell of each change, for a region that screen readers listen to. `inWords` answers none for what there is
 * nothing to say of; a new note has told of the change itself. To be called while a component is made.
 */
export function spokenChanges<State>(
  now: Signal<State | null>,
  note: Signal<string>,
  inWords: (before: State, after: State) => string,
): Signal<string> {
  const words = signal('');
  let heard = untracked(now);
  let noted = '';
  const say = (): void => {
    const before = heard;
    const next = now();
    heard = next;
    const isTold = note() !== '' && note() !== noted;
    noted = note();
    const said = before && next && !isTold ? inWords(before, next) : '';
    // The same words once more are new only if something about them is.
    if (said) words.update((last) => (last === said ? `${said}\u00a0` : said));
  };
  effect((onCleanup) => {
    now();
    const timer = setTimeout(say, REST_MS);
    onCleanup(() => clearTimeout(timer));
  });
  return words.asReadonly();
}
