import { Component, computed, inject, input } from '@angular/core';
import type { Variable, VariableType } from '@vantelle/design-format';
import { PERSONALIZATION } from '@vantelle/selling/listing/limits';
import { splitList } from '@vantelle/selling/products/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { BuyerQuestions } from '../buyer-questions.ts';
import { Listing } from '../listing.ts';
import { NumberEntry } from '../number-entry.component.ts';
import { PriceField } from '../price-field.component.ts';

/** One question for the buyer. */
@Component({
  selector: 'pellu-buyer-question',
  imports: [Icon, NumberEntry, PriceField],
  templateUrl: './question.component.html',
  styleUrl: './question.component.css',
})
export class BuyerQuestion {
  readonly at = input.required<number>();
  readonly variable = input.required<Variable>();
  protected readonly questions = inject(BuyerQuestions);
  protected readonly listing = inject(Listing);
  protected readonly longest = PERSONALIZATION.instructions.max;
  protected readonly types: readonly { type: VariableType; label: string }[] = [
    { type: 'text', label: 'Text' },
    { type: 'dropdown', label: 'Dropdown' },
    { type: 'image', label: 'Buyer’s photo' },
  ];
  /** One that was emptied is no longer a part of its variable. */
  protected readonly label = computed(() => this.variable().label || '');
  /** Where the answer goes. */
  protected readonly placeholder = computed(() => {
    const { id, type } = this.variable();
    if (type === 'image') return id;
    return this.questions.isByHand() ? '' : `{{${id}}}`;
  });
  /** What becomes of the price that Etsy has. */
  protected readonly priceNote = computed(() => {
    const { id, add_on_price: price } = this.variable();
    const onEtsy = this.questions.priceOnEtsy(id);
    if (!onEtsy || price) return '';
    return `Etsy has an add-on price of ${onEtsy}, which ${price === null ? 'comes off' : 'stays'}.`;
  });

  protected edit(changes: Partial<Variable>): void {
    this.questions.edit(this.at(), changes);
  }

  protected setOptions(typed: string): void {
    this.edit({ allowed_options: splitList(typed) });
  }

  protected setType(type: string): void {
    this.edit({ type: type as VariableType });
  }
}
