import { Component, input, output } from '@angular/core';
import { FocusHere } from '../keys-and-pointer/focus-here.ts';

/** A name that is changed in place. It ends once: with Enter, by leaving it, or, unchanged, with Escape. */
@Component({
  selector: 'pellu-rename-field',
  imports: [FocusHere],
  template: `
    <input
      #field
      pelluFocusHere
      maxlength="200"
      [attr.aria-label]="label()"
      [value]="value()"
      (keydown.enter)="end(field.value)"
      (keydown.escape)="$event.preventDefault(); $event.stopPropagation(); end(null)"
      (blur)="end(field.value)"
      (click)="$event.stopPropagation()"
      (dblclick)="$event.stopPropagation()"
    />
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      min-width: 0;
    }
    input {
      height: 24px;
    }
  `,
})
export class RenameField {
  readonly value = input.required<string>();
  readonly label = input('Name');
  /** The new name; null when it stays. */
  readonly done = output<string | null>();
  #isOver = false;

  /** Taking the field away makes the browser report that it was left. */
  protected end(typed: string | null): void {
    if (this.#isOver) return;
    this.#isOver = true;
    const name = typed?.trim();
    this.done.emit(name && name !== this.value() ? name : null);
  }
}
