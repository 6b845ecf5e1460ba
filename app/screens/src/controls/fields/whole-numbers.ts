const NUMBER = 'input:is([inputmode=decimal], [inputmode=numeric])';

let installed = false;

/**
 * Whoever comes to a number has another one in mind: each field for one has its whole text chosen when it gets the focus, by
 * a click, too. The next click puts the caret down.
 */
export const installWholeNumbers = (): void => {
  if (installed) return;
  installed = true;
  let entered: EventTarget | null = null;
  const listen = { capture: true };
  document.addEventListener('pointerdown', () => (entered = null), listen);
  document.addEventListener(
    'focusin',
    ({ target }) => {
      if (!(target instanceof HTMLInputElement) || !target.matches(NUMBER)) return;
      entered = target;
      target.select();
    },
    listen,
  );
  // Else the click that has brought the focus would put the caret down.
  document.addEventListener(
    'mouseup',
    (event) => {
      if (event.target === entered) event.preventDefault();
    },
    listen,
  );
};
