import { Directive, ElementRef, inject } from '@angular/core';

/** The keys with which a closed list takes another entry: those that move, and a first letter. */
const PICKS = /^(?:Arrow\w+|Home|End|PageUp|PageDown|\S)$/u;

/**
 * A list whose entries are things to do, and which returns to its caption after each. Closed, it would do its first entry
 * at the first arrow key, unseen, and never get to the second: so these keys open it.
 */
@Directive({ selector: 'select[pelluCommandList]', host: { '(keydown)': 'key($event)' } })
export class CommandList {
  readonly #list = inject<ElementRef<HTMLSelectElement>>(ElementRef).nativeElement;

  protected key(event: KeyboardEvent): void {
    if (event.ctrlKey || event.metaKey || event.altKey || !PICKS.test(event.key)) return;
    event.preventDefault();
    this.#list.showPicker();
  }
}
