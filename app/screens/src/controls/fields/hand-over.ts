/** A field tells its words when it is left. This lets the one that is typed into tell them now; the caret stays in it. */
export function handOver(): void {
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return;
  field.blur();
  field.focus({ preventScroll: true });
}
