/*
 * Shows the attributes of the listing's category and writes the choices back. No answers are kept
 * here: `chosenOf` reads them from the draft, and `set` patches in the list that `withValues`
 * makes.
 */
import { Component, inject } from '@angular/core';
import type { AttributeProperty } from '@vantelle/host-bridge';
import { CommandList } from '../../../controls/floating/command-list.component.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Listing } from '../listing.ts';
import { chosenOf, withValues } from './chosen-attributes.ts';
import { ListingCategory } from './listing-category.ts';

/** What Etsy asks of items of the listing's category, with the answers that it knows. */
@Component({
  selector: 'pellu-etsy-attributes',
  imports: [CommandList, Icon, ModelValue],
  templateUrl: './attributes.component.html',
  styleUrls: ['./chips.css', './attributes.component.css'],
})
export class AttributeFields {
  protected readonly listing = inject(Listing);
  protected readonly category = inject(ListingCategory);
  protected readonly chosenOf = chosenOf;

  /**
   * What can still be added, in the property's own order.
   */
  protected others({ values }: AttributeProperty, chosen: readonly number[]): AttributeProperty['values'] {
    return values.filter(({ id }) => !chosen.includes(id));
  }

  /**
   * `chosen` is the whole new choice, not an addition: [21, 20] stores both in that order, and an
   * empty list removes the property's entry.
   */
  protected set(property: AttributeProperty, chosen: readonly number[]): void {
    this.listing.patch({ attributes: withValues(this.listing.draft().attributes, property, chosen) });
  }
}
