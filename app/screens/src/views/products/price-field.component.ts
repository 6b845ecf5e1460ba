import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { amountText, currencyMark, parseMoneyMinor } from '@vantelle/design-format';
import { ModelValue } from '../../controls/model-value.ts';

/** A field for an amount of money. What can't be read stays as it was typed, with a sentence that says how to type it. */
@Component({
  selector: 'pellu-price-field',
  imports: [ModelValue],
  template: `
    <span class="field-frame">
      <span aria-hidden="true">{{ mark() }}</span>
      <input
        #field
        class="number"
        inputmode="decimal"
        autocomplete="off"
        [attr.aria-label]="name()"
        [attr.aria-invalid]="isWrong()"
        [pelluValue]="text()"
        (change)="take(field.value)"
      />
    </span>
    @if (isWrong()) {
      <small class="trouble" role="alert">Type {{ example() }}.</small>
    }
  `,
  styleUrl: './price-field.component.css',
})
export class PriceField {
  readonly name = input.required<string>();
  readonly value = input.required<string>();
  readonly currency = input('USD');
  readonly example = input('a price like 24.99');
  /** What was typed: an amount in its usual form, a text that can't be read as it is, or nothing. */
  readonly changed = output<string>();
  protected readonly text = linkedSignal(() => this.value());
  protected readonly mark = computed(() => currencyMark(this.currency()));
  protected readonly isWrong = computed(
    () => this.text().trim() !== '' && parseMoneyMinor(this.text(), this.currency()) === null,
  );

  protected take(typed: string): void {
    const amount = parseMoneyMinor(typed, this.currency());
    this.text.set(amount === null ? typed.trim() : amountText(amount, this.currency()));
    this.changed.emit(this.text());
  }
}
