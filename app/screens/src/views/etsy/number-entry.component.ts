import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { int, num } from './entries.ts';

/** A field for a number that may be missing. What can't be read stays as it was typed, and counts as none. */
@Component({
  selector: 'pellu-number-entry',
  template: `
    <input
      #field
      class="number"
      autocomplete="off"
      [attr.inputmode]="whole() ? 'numeric' : 'decimal'"
      [attr.aria-label]="name()"
      [attr.aria-invalid]="isWrong()"
      [placeholder]="placeholder()"
      [value]="text()"
      (input)="take(field.value)"
    />
    @if (isWrong()) {
      <small class="trouble" role="alert">Type it like {{ whole() ? '12' : '1250 or 6.50' }}.</small>
    }
  `,
  styles: `
    :host {
      display: grid;
      min-width: 0;
    }
  `,
})
export class NumberEntry {
  readonly name = input.required<string>();
  readonly value = input.required<number | null>();
  readonly whole = input(false);
  readonly placeholder = input('');
  readonly changed = output<number | null>();

  readonly #read = (typed: string): number | null => (this.whole() ? int(typed) : num(typed));
  /** "6.5" stays "6.5" while "6.50" is being typed, and the other way round. */
  protected readonly text = linkedSignal<number | null, string>({
    source: this.value,
    computation: (value, before) =>
      before && this.#read(before.value) === value ? before.value : String(value ?? ''),
  });
  protected readonly isWrong = computed(() => this.text().trim() !== '' && this.#read(this.text()) === null);

  protected take(typed: string): void {
    this.text.set(typed);
    this.changed.emit(this.#read(typed));
  }
}
