/** How far a mouse wanders, in pixels of the screen, in a hand that trembles while it only presses. */
export const TREMBLE = 6;

/**
 * A hand that trembles drags a tile by a few dots whenever it presses it, for which the browser gives no click. A drag that
 * never gets out of what it began on, and ends there, is a press. `leave` hears of any other; the answer tells whether
 * a drag may still be a press.
 */
export function hearTrembling(leave: () => void, signal: AbortSignal): () => boolean {
  let pressed: Element | null = null;
  let held: Element | null = null;

  const end = ({ clientX, clientY }: DragEvent): void => {
    const at = document.elementFromPoint(clientX, clientY);
    const target = held?.contains(at) ? at : null;
    held = null;
    const click = { bubbles: true, cancelable: true, composed: true, view: window, detail: 1 };
    target?.dispatchEvent(new MouseEvent('click', { ...click, clientX, clientY }));
  };

  const options = { capture: true, signal };
  window.addEventListener(
    'pointerdown',
    ({ target, pointerType }) => {
      // A finger that rests on a tile asks for its menu.
      pressed = pointerType === 'touch' ? null : (target as Element).closest('button');
    },
    options,
  );
  window.addEventListener('dragstart', () => (held = pressed), options);
  window.addEventListener(
    'dragenter',
    ({ target }) => {
      if (!held || held.contains(target as Node)) return;
      held = null;
      leave();
    },
    options,
  );
  // The tile hears first that it is no longer dragged.
  window.addEventListener('dragend', end, { signal });
  return () => held !== null;
}
