/*
 * The typed text lives in a signal that starts from the given value, and both Enter and the Rename
 * button end in the one method that trims it and hands it to the parent. The sheet neither stores
 * the name nor closes itself: that is left to whoever listens to its outputs.
 */
import { Component, input, linkedSignal, output } from '@angular/core';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';

/** Asks for the name of a stored file. */
@Component({
  selector: 'pellu-rename-sheet',
  imports: [FocusHere, Sheet],
  template: `
    <pellu-sheet [name]="'Rename this ' + word()" (closed)="closed.emit()">
      <p class="muted">The name belongs to the {{ word() }}, so every design using it shows the same one.</p>
      <input
        #field
        pelluFocusHere
        maxlength="120"
        placeholder="Name"
        [attr.aria-label]="'Name of the ' + word()"
        [value]="typed()"
        (input)="typed.set(field.value)"
        (keydown.enter)="finish()"
      />
      <button type="button" class="button quiet" sheetAction (click)="closed.emit()">Cancel</button>
      <button
        type="button"
        class="button primary"
        sheetAction
        [disabled]="required() && !typed().trim()"
        (click)="finish()"
      >
        Rename
      </button>
    </pellu-sheet>
  `,
})
export class RenameSheet {
  readonly word = input.required<string>();
  readonly value = input('');
  readonly required = input(false);
  readonly done = output<string>();
  readonly closed = output();
  /**
   * Follows the input: when the parent passes another value, that replaces what was typed.
   */
  protected readonly typed = linkedSignal(() => this.value());

  protected finish(): void {
    const name = this.typed().trim();
    // Enter gets here even while the button is disabled, so the check is repeated. With a required
    // name “   ” trims to nothing and nothing is emitted; otherwise the empty name goes out.
    if (name || !this.required()) this.done.emit(name);
  }
}
