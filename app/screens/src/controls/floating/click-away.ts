import { DestroyRef, ElementRef, inject } from '@angular/core';

/** Whether a press meets a dialog that has opened over this element. */
const isAbove = ({ target }: Event, host: Element): boolean => {
  const dialog = target instanceof Element && target.closest('dialog');
  return dialog ? !dialog.contains(host) : false;
};

/** Tells what a person turns to beside an open layer: with a press, or with the Tab key that leads out of it. */
export function hearAway(layer: Element, turned: (event: Event) => void, signal: AbortSignal): void {
  const listen = { capture: true, signal };
  const hear = (event: Event): void => {
    if (!event.composedPath().includes(layer)) turned(event);
  };
  const tab = (event: KeyboardEvent): void => {
    // The focus has moved by the time that the key comes up.
    if (event.key === 'Tab' && event.composedPath().includes(layer))
      document.addEventListener('keyup', hear, { ...listen, once: true });
  };
  document.addEventListener('pointerdown', hear, listen);
  document.addEventListener('keydown', tab, listen);
}

/**
 * Closes a popover when the person turns to something outside `host` (the calling component's own element unless told
 * otherwise), but for a dialog above it. Call it once while the component is created. A press goes on to whatever it meets.
 */
export const closeWhenClickedAway = (
  isOpen: () => boolean,
  close: () => void,
  opts: { host?: Element } = {},
): void => {
  const host = opts.host ?? inject<ElementRef<Element>>(ElementRef).nativeElement;
  const gone = new AbortController();
  const turned = (event: Event): void => {
    if (isOpen() && !isAbove(event, host)) close();
  };
  hearAway(host, turned, gone.signal);
  inject(DestroyRef).onDestroy(() => gone.abort());
};
