/** The field that was typed into last. The browser has one history for all fields, and its end belongs to this one. */
let last: { field: EventTarget; before: string; isTakenBack: boolean; canRepeat: boolean } | null = null;
let installed = false;

const valueOf = (field: EventTarget): string => (field as HTMLInputElement).value;

/** Whether Undo in a field would change its own letters, or with `again` Redo. Elsewhere it would change another field. */
export const hasOwnLetters = (field: EventTarget, again: boolean): boolean =>
  !installed || (last?.field === field && (again ? last.canRepeat : !last.isTakenBack));

/** Notes from now on which field has letters to take back; answers what ends that. */
export function installOwnLetters(): () => void {
  const end = new AbortController();
  const options = { capture: true, signal: end.signal };
  const before = ({ target }: Event): void => {
    if (last?.field !== target)
      last = { field: target!, before: valueOf(target!), isTakenBack: true, canRepeat: false };
  };
  const typed = (event: Event): void => {
    // A screen that fills a field says so without any letters.
    if (!(event instanceof InputEvent) || last?.field !== event.target) return;
    const isBack = event.inputType === 'historyUndo';
    last.isTakenBack = isBack && valueOf(last.field) === last.before;
    last.canRepeat = isBack || event.inputType === 'historyRedo';
  };
  installed = true;
  document.addEventListener('beforeinput', before, options);
  document.addEventListener('input', typed, options);
  return () => {
    end.abort();
    installed = false;
  };
}
