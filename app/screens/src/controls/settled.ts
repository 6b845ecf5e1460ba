import { Directive, ElementRef, inject } from '@angular/core';

/** A field for a few letters, such as a colour code: once they are taken over with Enter, Undo in the field is the page's. */
@Directive({
  selector: 'input[pelluSettled]',
  host: {
    'data-settled': '',
    '(beforeinput)': 'mark(false)',
    '(change)': 'mark(true)',
    '(blur)': 'mark(true)',
  },
})
export class Settled {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  /** The very next key has to know whose it is, so the mark doesn't wait for the field to be drawn. */
  protected mark(isSettled: boolean): void {
    this.field.toggleAttribute('data-settled', isSettled);
  }
}
