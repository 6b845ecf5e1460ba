/**
 * Whoever writes Japanese, Chinese or Korean ends a word with Enter: that key is no wish to be done with the field. No
 * control hears it, and the field takes the word.
 */
export function installComposedWords(): void {
  const keep = (event: KeyboardEvent): void => {
    if (event.key === 'Enter' && event.isComposing) event.stopPropagation();
  };
  window.addEventListener('keydown', keep, { capture: true });
}
