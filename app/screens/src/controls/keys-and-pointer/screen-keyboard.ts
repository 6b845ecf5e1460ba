/** Phones, also when they lie on their side. */
const PHONE = '(pointer: coarse) and ((max-width: 700px) or (max-height: 500px))';

/** Whether typing brings a keyboard onto the screen that takes much of it. */
export const hasScreenKeyboard = (): boolean => matchMedia(PHONE).matches;

/** Whether a field is typed into on such a screen: what is in sight then grows again as soon as it is left. */
export const isKeyboardUp = (): boolean =>
  hasScreenKeyboard() &&
  document.activeElement?.matches(
    'textarea, [contenteditable], input:not([type=range], [type=checkbox], [type=radio])',
  ) === true;
