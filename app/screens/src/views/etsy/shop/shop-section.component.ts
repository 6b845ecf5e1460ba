/*
 * Offers the connected shop's sections and writes the chosen one into the listing's draft. The
 * list comes through shopReading, which asks again when the connection changes, and the select
 * takes its value back from the draft.
 */
import { Component, computed, inject } from '@angular/core';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Listing } from '../listing.ts';
import { shopReading } from './shop-reading.ts';

/** The section of the seller's shop in which the listing is shown. */
@Component({
  selector: 'pellu-shop-section',
  imports: [ModelValue],
  template: `
    @if (sections().length) {
      <label class="field">
        <span>Shop section, optional</span>
        <select #section [pelluValue]="listing.draft().shopSectionId ?? ''" (change)="choose(section.value)">
          <option value="">None</option>
          @for (one of sections(); track one.id) {
            <option [value]="one.id">{{ one.title }}</option>
          }
        </select>
      </label>
    } @else if (reading.value()?.answer) {
      <p class="muted">Your shop has no sections.</p>
    }
  `,
})
export class ShopSection {
  protected readonly listing = inject(Listing);
  protected readonly reading = shopReading((etsy, connectionId) => etsy.sections(connectionId));
  /**
   * Empty for a failed or unfinished reading too, so the template checks for an answer before it
   * says that the shop has none.
   */
  protected readonly sections = computed(() => this.reading.value()?.answer?.sections ?? []);

  /**
   * The value '8' becomes 8; the empty value of None becomes 0 and so null.
   */
  protected choose(id: string): void {
    this.listing.patch({ shopSectionId: Number(id) || null });
  }
}
