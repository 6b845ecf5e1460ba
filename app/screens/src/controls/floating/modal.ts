import { DOCUMENT } from '@angular/common';
import { afterNextRender, DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { EscapeCloses } from './escape-stack.ts';

/**
 * `<dialog (pelluModal)="close()">`: shown above everything while it exists, with the rest of the window out of
 * reach. Escape and a click beside it ask to close it; the focus then goes back to where it came from.
 */
@Directive({
  selector: 'dialog[pelluModal]',
  hostDirectives: [{ directive: EscapeCloses, outputs: ['pelluEscape: pelluModal'] }],
  host: {
    '(cancel)': '$event.preventDefault()',
    '(pointerdown)': 'press($event)',
    '(click)': 'click($event)',
  },
})
export class Modal {
  // Text that is selected with the pointer may end beside the dialog; that is no wish to close it.
  private pressedBeside = false;
  private readonly dialog = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;
  private readonly asked = inject(EscapeCloses).pelluEscape;

  constructor() {
    const cameFrom = inject(DOCUMENT).activeElement;
    afterNextRender({ write: () => this.dialog.showModal() });
    inject(DestroyRef).onDestroy(() => {
      if (cameFrom instanceof HTMLElement) cameFrom.focus({ preventScroll: true });
    });
  }

  // A listener that answers false would take the event from the buttons inside, so neither answers anything.
  protected press({ target }: Event): void {
    this.pressedBeside = target === this.dialog;
  }

  protected click({ target }: Event): void {
    if (this.pressedBeside && target === this.dialog) this.asked.emit();
  }
}
