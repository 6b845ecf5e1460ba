import { Component, computed, inject, signal } from '@angular/core';
import type { OptionRow } from '@vantelle/selling/listing/options';
import { answeredRows, priceEntry, typedPrice, withPrice } from '@vantelle/selling/listing/prices';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Listing } from '../listing.ts';
import { NumberEntry } from '../number-entry.component.ts';
import { PriceField } from '../price-field.component.ts';

/** Price, quantity and SKU of each combination of a listing's options. */
@Component({
  selector: 'pellu-option-rows',
  imports: [ModelValue, NumberEntry, PriceField],
  templateUrl: './option-rows.component.html',
  styleUrl: './option-rows.component.css',
})
export class OptionRows {
  protected readonly listing = inject(Listing);
  protected readonly bulkField = signal<'price' | 'quantity'>('price');
  /** The place of an option and one of its values, as "0:S"; empty for all combinations. */
  protected readonly bulkTarget = signal('');
  protected readonly bulkQuantity = signal<number | null>(null);
  protected readonly bulkPrice = signal('');
  /** What each of them gets; null while that isn't certain. */
  protected readonly bulk = computed((): ((row: OptionRow) => OptionRow) | null => {
    const quantity = this.bulkQuantity();
    if (this.bulkField() === 'quantity') return quantity === null ? null : (row) => ({ ...row, quantity });
    const typed = typedPrice(this.bulkPrice(), this.listing.draft().currency);
    return typed.price === null ? null : (row) => withPrice(row, typed);
  });
  /** The options that the combinations are made of: one without values isn't yet. */
  protected readonly options = computed(() =>
    this.listing.draft().options.filter(({ values }) => values.length > 0),
  );
  protected readonly targets = computed(() =>
    this.options().flatMap(({ name, values }, at) =>
      values.map((value) => ({ key: `${at}:${value}`, label: `${name || 'Option'}: ${value}` })),
    ),
  );

  protected readonly ownPrice = computed(() => {
    const { price, currency } = this.listing.draft();
    return priceEntry({ price }, currency);
  });

  protected set(at: number, fields: Partial<OptionRow>): void {
    const rows = this.listing.draft().optionRows;
    this.listing.patch({ optionRows: rows.with(at, { ...rows[at]!, ...fields }) });
  }

  protected entryOf(row: OptionRow): string {
    return priceEntry(row, this.listing.draft().currency);
  }

  /** One answer is for all: texts that can be read in the same two ways were written by the same hand. */
  protected setPrice(at: number, typed: string): void {
    const { currency, optionRows: rows } = this.listing.draft();
    this.listing.patch({ optionRows: answeredRows(rows, at, typed, currency) });
  }

  protected apply(): void {
    const change = this.bulk();
    if (!change) return;
    const [, option = '', chosen = ''] = /^(\d):(.*)$/s.exec(this.bulkTarget()) ?? [];
    const isMeant = ({ values }: OptionRow): boolean => !option || values[Number(option)] === chosen;
    const rows = this.listing.draft().optionRows;
    this.listing.patch({
      optionRows: rows.map((row) => (isMeant(row) ? change(row) : row)),
    });
  }
}
