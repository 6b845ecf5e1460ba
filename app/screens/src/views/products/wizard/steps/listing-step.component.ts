import { Component, computed, inject } from '@angular/core';
import { managerOf } from '@vantelle/selling/products/new-product/index';
import { Facts } from '../../facts.component.ts';
import { ListingFields } from '../../listing-fields.component.ts';
import { WizardState } from '../wizard-state.ts';

/** The product's name, and the words of its listing. */
@Component({
  selector: 'pellu-listing-step',
  imports: [Facts, ListingFields],
  template: `
    <pellu-facts [facts]="facts()" />
    <label class="field">
      <span>Product name (yours, inside Vantelle)</span>
      <input #name maxlength="140" [value]="state.draft().name" (input)="state.set({ name: name.value })" />
    </label>
    <pellu-listing-fields [name]="state.draft().name" [value]="state.draft()" (changed)="state.set($event)" />
  `,
  styleUrl: './step.css',
})
export class ListingStep {
  protected readonly state = inject(WizardState);
  protected readonly facts = computed((): [string, string][] => [
    ['Marketplace', 'Etsy'],
    ['Listing managed by', managerOf(this.state.draft())],
    ['Publication', 'Not published — publishing is a separate step after you review the product.'],
  ]);
}
