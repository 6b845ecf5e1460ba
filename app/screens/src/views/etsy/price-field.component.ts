import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import {
  amountText,
  currencyDecimals,
  currencyMark,
  moneyText,
  namedCurrency,
  readMoney,
} from '@vantelle/design-format';
import { ModelValue } from '../../controls/fields/model-value.ts';

/**
 * A field for an amount of money, which shows it as shops write it. What isn't certain stays as it was typed, and the field
 * asks which amount it is.
 */
@Component({
  selector: 'pellu-price-field',
  imports: [ModelValue],
  template: `
    <input
      #field
      class="number"
      inputmode="decimal"
      autocomplete="off"
      [attr.aria-label]="name()"
      [attr.aria-invalid]="question() !== null"
      [disabled]="disabled()"
      [placeholder]="placeholder() ?? mark()"
      [pelluValue]="shown()"
      (input)="type(field.value)"
      (change)="take(field.value)"
      (blur)="isTyping.set(false)"
    />
    @if (question(); as asked) {
      <small class="trouble" role="alert">{{ asked.words }}</small>
      @for (amount of asked.amounts; track amount) {
        <button type="button" class="button small" (click)="take(textOf(amount))">
          {{ moneyOf(amount) }}
        </button>
      }
    }
  `,
  styleUrl: './price-field.component.css',
})
export class PriceField {
  readonly name = input.required<string>();
  /** An amount in any form, or what was typed for one. */
  readonly value = input.required<string>();
  /** Empty while nobody knows it. */
  readonly currency = input('USD');
  /** A cost that is left empty is nothing, so blanks alone aren't taken for that. */
  readonly isCost = input(false);
  readonly placeholder = input<string>();
  readonly disabled = input(false);
  /** Another currency than the field's own that was typed with an amount, before that is told. */
  readonly named = output<string>();
  /** Every letter, as it is typed. */
  readonly typed = output<string>();
  /** What stands in the field once it is left: an amount such as "1250.00", a text that isn't certain, or nothing. */
  readonly changed = output<string>();
  protected readonly isTyping = signal(false);
  /** What was typed last, until its owner gives another value or sells in other money: that has the amount's own sign. */
  readonly #text = linkedSignal({
    source: () => ({ value: this.value(), currency: this.currency() }),
    computation: ({ value }) => value,
  });
  readonly #read = computed(() => readMoney(this.#text(), this.currency()));
  protected readonly mark = computed(() => (this.currency() ? currencyMark(this.currency()) : ''));
  protected readonly shown = computed(() => {
    const { minor } = this.#read();
    return minor === null ? this.#text() : this.moneyOf(minor);
  });
  protected readonly question = computed(() => {
    const { minor, mayBe, foreign } = this.#read();
    if (this.isTyping() || minor !== null || !this.#text()) return null;
    if (foreign) return { words: `Prices are in ${this.currency()}. Is it`, amounts: mayBe };
    return { words: mayBe.length ? 'Which one is it?' : `Type ${this.#example()}.`, amounts: mayBe };
  });
  readonly #example = computed(() => {
    const [what, amount] = this.isCost() ? ['cost', '4.50'] : ['price', '24.99'];
    return `a ${what} like ${currencyDecimals(this.currency()) ? amount : '2500'}`;
  });

  protected moneyOf = (amount: number): string => moneyText(amount, this.currency());
  protected textOf = (amount: number): string => amountText(amount, this.currency());

  protected type(text: string): void {
    this.isTyping.set(true);
    this.typed.emit(text);
  }

  protected take(text: string): void {
    const { minor, foreign } = readMoney(text, this.currency());
    const named = foreign || !this.currency() ? namedCurrency(text) : '';
    const taken = minor === null || named ? text.trim() || (this.isCost() ? text : '') : this.textOf(minor);
    this.isTyping.set(false);
    if (named) this.named.emit(named);
    this.#text.set(taken);
    this.typed.emit(taken);
    this.changed.emit(taken);
  }
}
