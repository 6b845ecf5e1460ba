import { Component, computed, inject, signal } from '@angular/core';
import { priceText } from '@vantelle/design-format';
import type { OptionRow } from '@vantelle/selling/listing/options';
import { ModelValue } from '../../../controls/model-value.ts';
import { Listing } from '../listing.ts';
import { NumberEntry } from '../number-entry.component.ts';

/** Price, quantity and SKU of each combination of a listing's options. */
@Component({
  selector: 'pellu-option-rows',
  imports: [ModelValue, NumberEntry],
  templateUrl: './option-rows.component.html',
  styleUrl: './option-rows.component.css',
})
export class OptionRows {
  protected readonly listing = inject(Listing);
  protected readonly bulkField = signal<'price' | 'quantity'>('price');
  /** The place of an option and one of its values, as "0:S"; empty for all combinations. */
  protected readonly bulkTarget = signal('');
  protected readonly bulkValue = signal<number | null>(null);
  /** The options that the combinations are made of: one without values isn't yet. */
  protected readonly options = computed(() =>
    this.listing.draft().options.filter(({ values }) => values.length > 0),
  );
  protected readonly targets = computed(() =>
    this.options().flatMap(({ name, values }, at) =>
      values.map((value) => ({ key: `${at}:${value}`, label: `${name || 'Option'}: ${value}` })),
    ),
  );

  protected readonly money = computed(() => this.listing.currency() ?? '');
  protected readonly ownPrice = computed(() => {
    const { price } = this.listing.draft();
    return price === null ? '' : priceText(price, this.money());
  });

  protected set(at: number, fields: Partial<OptionRow>): void {
    const rows = this.listing.draft().optionRows;
    this.listing.patch({ optionRows: rows.with(at, { ...rows[at]!, ...fields }) });
  }

  protected apply(): void {
    const value = this.bulkValue();
    if (value === null) return;
    const [, option = '', chosen = ''] = /^(\d):(.*)$/s.exec(this.bulkTarget()) ?? [];
    const isMeant = ({ values }: OptionRow): boolean => !option || values[Number(option)] === chosen;
    const rows = this.listing.draft().optionRows;
    this.listing.patch({
      optionRows: rows.map((row) => (isMeant(row) ? { ...row, [this.bulkField()]: value } : row)),
    });
  }
}
