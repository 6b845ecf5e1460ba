import { Directive, ElementRef, inject } from '@angular/core';

/**
 * A field for a few letters, such as a colour code: once they are taken over with Enter, or taken back, Undo in the field is the
 * page's. The browser would go on in whichever field was typed into before.
 */
@Directive({
  selector: 'input[pelluSettled]',
  host: {
    'data-settled': '',
    '(beforeinput)': 'before ??= field.value',
    '(input)': 'type($event)',
    '(change)': 'before = null',
    '(blur)': 'before = null',
  },
})
export class Settled {
  protected readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  #before: string | null = null;

  /** What stood there before the person typed; null once the letters are taken over. */
  get before(): string | null {
    return this.#before;
  }

  /** The very next key has to know whose it is, so the mark doesn't wait for the field to be drawn. */
  set before(value: string | null) {
    this.#before = value;
    this.field.toggleAttribute('data-settled', value === null);
  }

  protected type(event: Event): void {
    const isUndo = event instanceof InputEvent && event.inputType === 'historyUndo';
    if (isUndo && this.field.value === this.#before) this.before = null;
  }
}
