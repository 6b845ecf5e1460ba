import { Component, computed, inject, input } from '@angular/core';
import { SHOP_SETUP } from '@vantelle/selling/listing/limits';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Listing } from '../listing.ts';
import { NumberEntry } from '../number-entry.component.ts';
import { PriceField } from '../price-field.component.ts';
import { COUNTRIES } from './countries.ts';
import { SETUP_KINDS, type SetupKind } from './setup-kinds.table.ts';
import { ShopSetup } from './shop-setup.ts';

/** The form for a new entry of the shop's setup. */
@Component({
  selector: 'pellu-new-setup',
  imports: [ModelValue, NumberEntry, PriceField],
  templateUrl: './new-setup.component.html',
  styleUrl: '../panel.css',
  styles: `
    .fields {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(200px, 1fr));
      gap: var(--space-3);
      align-items: start;
    }
  `,
  host: {
    '[attr.data-kind]': 'kind()',
    '(keydown.escape)': '$event.preventDefault(); setup.open(null)',
  },
})
export class NewSetup {
  readonly kind = input.required<SetupKind>();
  protected readonly setup = inject(ShopSetup);
  protected readonly listing = inject(Listing);
  protected readonly countries = COUNTRIES;
  protected readonly limits = SHOP_SETUP;
  protected readonly title = computed(
    () => `New ${SETUP_KINDS.find(({ kind }) => kind === this.kind())!.label.toLowerCase()}`,
  );
}
