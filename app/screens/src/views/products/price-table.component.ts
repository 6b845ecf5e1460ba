import { afterNextRender, Component, computed, inject, Injector, input, output, signal } from '@angular/core';
import { moneyText, parseMoneyMinor } from '@vantelle/design-format';
import {
  colourCode,
  coloursOf,
  groupVariants,
  marginText,
  variantParts,
} from '@vantelle/selling/products/index';
import { ModelValue } from '../../controls/fields/model-value.ts';
import { PriceField } from '../etsy/price-field.component.ts';

/** A variant with its price and its cost as texts; empty where there is none yet. */
export interface PricedVariant {
  id: string;
  options: Record<string, string>;
  price: string;
  cost: string;
  /** It isn't on sale now. */
  isOff?: boolean;
}

/** What the seller typed for some variants; what is absent stays. A text that can't be read comes as it was typed. */
export interface TypedAmounts {
  ids: readonly string[];
  price?: string;
  cost?: string;
  /** They were typed for all variants that are shown. */
  isForAll?: boolean;
}

/** A variant's choices for its row. */
function inWords(row: PricedVariant) {
  const parts = variantParts(row);
  return {
    parts: parts.map(({ label, value, hex }) => ({ text: `${label}: ${value}`, hex })),
    name: parts.map(({ value }) => value).join(', ') || 'the product',
  };
}

/** The prices and costs of variants, one by one or for all that are shown. */
@Component({
  selector: 'pellu-price-table',
  imports: [ModelValue, PriceField],
  templateUrl: './price-table.component.html',
  styleUrl: './price-table.component.css',
})
export class PriceTable {
  readonly rows = input.required<readonly PricedVariant[]>();
  readonly currency = input('USD');
  /** For a maker that says itself what variants cost: the words while it hasn't. The seller types no costs then. */
  readonly unknownCost = input<string | null>(null);
  readonly changed = output<TypedAmounts>();
  readonly #injector = inject(Injector);
  protected readonly colour = signal('');
  protected readonly allPrice = signal('');
  protected readonly allCost = signal('');
  protected readonly code = colourCode;
  protected readonly colours = computed(() => coloursOf(this.rows()));
  /** A colour that is no longer sold filters nothing. */
  protected readonly shown = computed(() => (this.colours().includes(this.colour()) ? this.colour() : ''));
  protected readonly groups = computed(() =>
    groupVariants(this.rows(), this.shown()).map(({ title, rows }) => ({
      title,
      rows: rows.map((row) => ({ ...row, ...inWords(row), margin: this.#marginOf(row) })),
    })),
  );

  #marginOf({ price, cost }: PricedVariant): ReturnType<typeof marginText> {
    return marginText(this.#minor(price), this.#minor(cost), this.currency());
  }

  #minor = (text: string): number | null => parseMoneyMinor(text, this.currency());

  protected applyToAll(): void {
    const ids = this.groups().flatMap(({ rows }) => rows.map(({ id }) => id));
    const price = this.allPrice().trim();
    const cost = this.allCost().trim();
    const areReadable = [price, cost].every((text) => !text || this.#minor(text) !== null);
    if (areReadable && (price || cost))
      this.changed.emit({ ids, isForAll: true, ...(price && { price }), ...(cost && { cost }) });
  }

  /** What was typed for all is stored. Its fields follow a change only after they were given what was typed. */
  emptyBar(): void {
    const empty = (): void => [this.allPrice, this.allCost].forEach((text) => text.set(''));
    afterNextRender(empty, { injector: this.#injector });
  }

  /** What a provider takes, for reading. */
  protected costText({ cost }: PricedVariant): string {
    const amount = this.#minor(cost);
    return amount === null ? this.unknownCost()! : moneyText(amount, this.currency());
  }
}
