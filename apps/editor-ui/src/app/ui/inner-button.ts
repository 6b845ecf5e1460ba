import { Directive, output } from '@angular/core';

/** A small control on a card that is itself a button: a press on it acts alone and never reaches the card. */
@Directive({
  selector: '[pelluInnerButton]',
  host: {
    role: 'button',
    tabindex: '0',
    '(pointerdown)': '$event.stopPropagation()',
    '(click)': 'act($event)',
    '(keydown.enter)': 'act($event)',
    '(keydown.space)': 'act($event)',
  },
})
export class InnerButton {
  readonly pelluInnerButton = output();

  protected act(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    this.pelluInnerButton.emit();
  }
}
