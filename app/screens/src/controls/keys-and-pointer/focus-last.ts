import { afterNextRender, type Injector } from '@angular/core';

/** Puts the keyboard into the last of some fields, once a row that was just added is there. */
export function focusLast(fields: string, within: Element, injector: Injector): void {
  const focus = (): void => [...within.querySelectorAll<HTMLElement>(fields)].at(-1)?.focus();
  afterNextRender({ read: focus }, { injector });
}
