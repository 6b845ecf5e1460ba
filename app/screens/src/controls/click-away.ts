import { DOCUMENT } from '@angular/common';
import { DestroyRef, ElementRef, inject } from '@angular/core';

/** Whether a press meets a dialog that has opened over this element. */
const isAbove = ({ target }: Event, host: Element): boolean => {
  const dialog = target instanceof Element && target.closest('dialog');
  return dialog ? !dialog.contains(host) : false;
};

/**
 * Closes a popover on a pointer press outside `host` (the calling component's own element unless told otherwise), but
 * for one in a dialog above it. Call it once while the component is created. The press itself goes on to whatever it meets.
 */
export const closeWhenClickedAway = (
  isOpen: () => boolean,
  close: () => void,
  opts: { host?: Element } = {},
): void => {
  const host = opts.host ?? inject<ElementRef<Element>>(ElementRef).nativeElement;
  const document = inject(DOCUMENT);
  const pressed = (event: Event): void => {
    if (isOpen() && !event.composedPath().includes(host) && !isAbove(event, host)) close();
  };
  document.addEventListener('pointerdown', pressed, true);
  inject(DestroyRef).onDestroy(() => document.removeEventListener('pointerdown', pressed, true));
};
