/*
 * Holds the words of a product's listing, its link to a marketplace listing and the step that
 * opens an Etsy listing for its front design. Typed words live in OpenProduct and are checked and
 * stored through LISTING; the link goes to the host as a change of its own. Sending stores the
 * words first and opens the Etsy form after that.
 */
import { Component, computed, inject } from '@angular/core';
import { frontOf } from '@vantelle/selling/products/index';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { EtsyListings } from '../../etsy/open-listing.ts';
import { DesignRows } from '../design-rows.ts';
import { Facts } from '../facts.component.ts';
import { ListingFields } from '../listing-fields.component.ts';
import { OpenProduct } from './open-product.ts';
import { LISTING, typedListing } from './typed-parts.ts';

/** The words of the product's listing, and the way to Etsy. */
@Component({
  selector: 'pellu-listing-tab',
  imports: [Facts, ListingFields, ModelValue],
  templateUrl: './listing-tab.component.html',
  styleUrl: './tab.css',
})
export class ListingTab {
  protected readonly open = inject(OpenProduct);
  readonly #listings = inject(EtsyListings);
  protected readonly typed = LISTING;
  protected readonly isFine = computed(() => LISTING.isFine(this.open.fields()!));
  protected readonly listingId = computed(() => this.open.product()!.marketplace?.listingId ?? '');
  protected readonly front = computed(() => frontOf(this.open.product()!.artwork)?.designId);
  readonly #designs = inject(DesignRows);
  /**
   * A design without a known row doesn't count as a collage, so it doesn't block sending.
   */
  protected readonly isCollage = computed(() => this.#designs.of(this.front() ?? '')?.madeWith === 'collage');
  protected readonly canSend = computed(
    () => this.#listings.isOffered && Boolean(this.front()) && !this.isCollage(),
  );
  protected readonly facts = computed((): [string, string][] => {
    const words = this.open.summary()!;
    const url = this.open.product()!.marketplace?.url;
    return [
      ['Marketplace', words.marketplace],
      ['Managed by', words.listingManagedBy],
      ['Published', words.listingState],
      ...(url ? [['Listing', url] as [string, string]] : []),
    ];
  });

  protected async link(typed: string): Promise<void> {
    // Only the message depends on the trimmed text: spaces alone read as disconnecting. The host
    // gets the text as it was typed.
    const said = typed.trim() ? 'Listing connected.' : 'Listing disconnected.';
    await this.open.change(({ id }) => this.open.host.linkListing?.(id, typed), said);
  }

  /** The form starts with the words that stand here, so these are stored first. */
  protected async send(): Promise<void> {
    // When the words can't be stored, the Etsy form stays closed.
    if (!(await this.typed.save(this.open))) return;
    // Reads the fields after the save, so words typed while it ran go along. It needs a front
    // design, without which canSend is false.
    await this.#listings.openListing(this.front()!, 'physical', typedListing(this.open.fields()!));
  }
}
